export { default as MessagesCard } from './card/MessagesCard.vue'
export { type AskFor, useEntrance } from './useEntrance'
