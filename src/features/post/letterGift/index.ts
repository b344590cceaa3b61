export { default as FirstOrderNote } from './FirstOrderNote.vue'
export { dueGift, type FirstOrderGift, refreshGift, spendGift, useGift } from './gift'
