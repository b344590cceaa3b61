export { countMessages, findCommunityAccount, joinCommunity, unreadCounts } from './communityNews'
export {
  type Credentials,
  checkStoredCredentials,
  credentialsHold,
  doubtCredentials,
  replaceCredentials,
  storedCredentials,
} from './credentials'
export { facePicture } from './facePicture'
export { divideWallet, keepVideoTelephone, missing } from './facts'
export { amendFamily, refreshFamily, tidyKeptFamily } from './familyRecord'
export { prepareAccounts } from './prepare'
export { isRealNamed } from './realName'
export { askForCode, signInByCode, signInByPassword, signOut } from './session'
export { useAccountChange } from './useAccountChange'
