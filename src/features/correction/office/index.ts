export { type LinkedOffice, linkedOffice } from './linkedOffice'
