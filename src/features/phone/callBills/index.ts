export { billStates, billTypes } from './bills'
