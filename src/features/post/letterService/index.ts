export { useLetterService, useShopTab, useShopTaps } from './letterService'
