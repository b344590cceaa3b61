export { default as SignInIcon } from './SignInIcon.vue'
