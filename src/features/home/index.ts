export { countMessages, joinCommunity } from './account/community'
export { useShopTaps } from './account/mailService'
export { isRealNamed } from './realName'
export { acceptAgreement } from './start/agreement'
