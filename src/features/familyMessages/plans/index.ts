export { default as PlansTab } from './buying/PlansTab.vue'
