export { acceptAgreement } from './start/agreement'
