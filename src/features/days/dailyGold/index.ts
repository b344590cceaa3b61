export { default as SignInIcon } from './SignInIcon.vue'
export { useScrolling } from './useScrolling'
