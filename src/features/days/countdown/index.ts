export { default as CountdownList } from './list/CountdownList.vue'
export { editDay } from './list/openDay'
export { type CountDownDay, findDays, type Kind, kinds } from './record'
