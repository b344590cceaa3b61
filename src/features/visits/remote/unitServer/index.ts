export { askUnit } from './askUnit'
export { serverOf } from './serverOf'
export { trustedServer } from './trustedServer'
