export { default as MessagesCard } from './card/MessagesCard.vue'
export { useEntrance } from './useEntrance'
