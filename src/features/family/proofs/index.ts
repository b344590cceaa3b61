export { default as ProofStep } from './ProofStep.vue'
