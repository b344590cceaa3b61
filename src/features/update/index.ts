export { findNewVersion } from './newVersion'
export { default as UpdateDialog } from './UpdateDialog.vue'
export { type Update, useUpdate } from './useUpdate'
