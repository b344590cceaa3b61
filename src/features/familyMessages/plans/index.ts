export { default as PlansTab } from './buying/PlansTab.vue'
export { type PlanOrder, planWord, readPlanOrder, validity } from './planOrder'
