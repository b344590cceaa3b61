export { askForCode, signIn, signInByCode, signOut } from './session'
