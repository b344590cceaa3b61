export { receptionUnits } from './chooser/receptionUnits'
export { nearUnitsOfType } from './chooser/searches'
export { closedToReception } from './chooser/services'
export { chosenUnit } from './chosenUnit'
export { firstSteps } from './firstSteps'
export { linkedUnits, paysByDeposit, wantsDeposit } from './linked'
export { centresWithPhone, openedUnits } from './opened'
export { provinceList, startProvince } from './picker/provinces'
export {
  ganzhou,
  type ListedUnit,
  ownPosition,
  searchPosition,
  tianhe,
  type UnitSearch,
  type UnitWish,
} from './picker/search'
export { default as UnitChooserScreen } from './picker/UnitChooserScreen.vue'
export { default as UnitPicker } from './picker/UnitPicker.vue'
export { default as UnitRow } from './picker/UnitRow.vue'
export { unitTypeOf, unitTypes, type VisitedUnit } from './unitTypes'
