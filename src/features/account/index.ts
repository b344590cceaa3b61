export { enterCommunity } from './community'
export {
  type Credentials,
  checkStoredCredentials,
  credentialsHold,
  doubtCredentials,
  replaceCredentials,
  storedCredentials,
} from './credentials'
export { amendFamily, refreshFamily } from './familyRecord'
export { askForCode, signInByCode, signInByPassword, signOut } from './session'
export { useAccountChange } from './useAccountChange'
