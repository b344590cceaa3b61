export { default as PhoneRecordRow } from './PhoneRecordRow.vue'
