export { default as CountdownList } from './list/CountdownList.vue'
export { type CountDownDay, findDays, type Kind, kinds } from './record'
