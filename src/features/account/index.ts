export { enterCommunity } from './community'
export {
  type Credentials,
  changeHolds,
  checkStoredCredentials,
  replaceCredentials,
  storedCredentials,
} from './credentials'
export { askForCode, signInByCode, signInByPassword, signOut } from './session'
export { useAccountChange } from './useAccountChange'
