export { enterCommunity } from './community'
export { askForCode, signIn, signInByCode, signOut } from './session'
