import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/assistant/addNewAss/addNewAss': () => import('./NoteEditorPage.vue'),
  'pages/assistant/notepadDetail/notepadDetail': () => import('./NoteDetailPage.vue'),
})
