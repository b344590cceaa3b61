export { addressText, type MailAddress, orderAddress, readAddresses } from './addressBook'
export { useAddressCheck } from './useAddressCheck'
