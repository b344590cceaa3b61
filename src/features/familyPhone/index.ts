export { type CentreFolder, inCentres, type PhoneFolder } from './folders'
