/*
 * Ties two shop routes to their pages, each imported on demand.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/shop/books': () => import('./BooksPage.vue'),
  'pages/e_mailbox/shop': () => import('./LetterGoodsPage.vue'),
})
