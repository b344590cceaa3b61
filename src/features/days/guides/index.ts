export { default as Guide } from './Guide.vue'
export { getRuleMap, getRuleMapValue } from './registry'
export { countdownGuide, sentenceGuide, swipeGuide, turnMonthGuide, unfoldGuide } from './steps'
