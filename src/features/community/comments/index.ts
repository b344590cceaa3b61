export { default as CommentEditor } from './CommentEditor.vue'
export { default as CommentList } from './CommentList.vue'
export { useWriting } from './useWriting'
