export { useShopTaps } from './account/mailService'
export { acceptAgreement } from './start/agreement'
