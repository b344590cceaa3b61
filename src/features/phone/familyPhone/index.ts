export { inCentres, type PhoneFolder } from './folders'
