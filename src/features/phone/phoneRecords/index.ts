export { default as PhoneRecordRow } from './PhoneRecordRow.vue'
export { paymentStates, type TopUpRecord } from './topUps'
