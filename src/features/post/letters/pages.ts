/*
 * Maps the routes of letter writing to their screens, split into those for families and one for
 * everybody. Screens are imported inside functions, so a module loads when its function is called.
 * Apart from the instructions, the family routes also stand in the step list of draft/draft.ts and
 * have to agree with it.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import { agreementPage } from '@/ui/screens/agreementPage'
import type { TextWriting } from './draft/priceLists'

/**
 * Typed and by-pen letters share one screen and differ in these props.
 */
const text = (props: { writing: TextWriting; heading: string }) => ({
  screen: () => import('./text/LetterTextPage.vue'),
  props,
})

export default {
  ...forFamilies({
    'pages/e_mailbox/instructions': () => import('./LetterNoticePage.vue'),
    'pages/e_mailbox/mailbox_img': () => import('./photos/PrintedPhotosPage.vue'),
    'pages/e_mailbox/write_photo': () => import('./photos/HandwrittenPagesPage.vue'),
    'pages/e_mailbox/write_text': text({ writing: 'typed', heading: '信件字数费用明细' }),
    'pages/e_mailbox/write_pen': text({ writing: 'byPen', heading: '钢笔代写字数费用明细' }),
    'pages/e_mailbox/write_model': () => import('./stationery/StationeryPage.vue'),
    'pages/e_mailbox/prevent_look': () => import('./preview/LetterPreviewPage.vue'),
  }),
  ...forEverybody({
    'pages/e_mailbox/mail_know': agreementPage({ bar: 'Posvi用户协议', type: 22 }),
  }),
}
