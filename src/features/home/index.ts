export { useShopTaps } from './account/letterService'
export { acceptAgreement } from './start/agreement'
