export { default as PlansTab } from './PlansTab.vue'
