export { default as CountdownList } from './list/CountdownList.vue'
export { agreed, type CountDownDay, type Kind, kinds, loadDays } from './record'
