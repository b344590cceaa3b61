import { definePages } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default definePages({
  'pages/jailemail/main_page': () => import('./MailboxPage.vue'),
  'pages/jailemail/email_know': () => import('./ask/MailboxNoticePage.vue'),
  'pages/jailemail/consulting': () => import('./ask/QuestionPage.vue'),
  'pages/jailemail/consult_suc': vouchedPage(() => import('./ask/QuestionSentPage.vue')),
  'pages/jailemail/myconsult': () => import('./own/OwnConsultationsPage.vue'),
  'pages/jailemail/reply_detail': () => import('./thread/ThreadPage.vue'),
})
