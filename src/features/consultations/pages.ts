/*
 * Maps page paths to their screens, some for families and some for everybody. Each `import()` runs
 * only when its loader is called, so this table does not load the screens themselves.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default {
  ...forFamilies({
    'pages/jailemail/consulting': () => import('./ask/QuestionPage.vue'),
    'pages/jailemail/consult_suc': vouchedPage(() => import('./ask/QuestionSentPage.vue')),
    'pages/jailemail/myconsult': () => import('./own/OwnConsultationsPage.vue'),
  }),
  ...forEverybody({
    'pages/jailemail/main_page': () => import('./MailboxPage.vue'),
    'pages/jailemail/email_know': () => import('./ask/MailboxNoticePage.vue'),
    'pages/jailemail/reply_detail': () => import('./thread/ThreadPage.vue'),
  }),
}
