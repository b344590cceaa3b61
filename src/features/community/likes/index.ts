export { default as LikeButton } from './LikeButton.vue'
export type { LikeKind } from './likes'
