export { default as AddMenu } from './hub/AddMenu.vue'
