export { askUnit } from './askUnit'
export { noteAt } from './noteAt'
export { serverOf } from './serverOf'
export { trustedServer } from './trustedServer'
