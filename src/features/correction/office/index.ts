export { type LinkedOffice, linkedOffice } from './linkedOffice'
export { useRollCallEntrance } from './useRollCallEntrance'
