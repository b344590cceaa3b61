/*
 * Maps the routes for writing family messages to their page components; each component sits behind
 * an import function, so its code is loaded only once that function is called.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/familyMessage/remarks/remarks/sendLetter': () => import('./letter/SendLetterPage.vue'),
  'pages/familyMessage/remarks/remarks/sendImg': () => import('./photos/SendPhotosPage.vue'),
  'pages/familyMessage/remarks/components/voice/sendVoice': () => import('./VoicePage.vue'),
  'pages/familyMessage/send': () => import('./reply/ReplyPage.vue'),
  'pages/familyMessage/addressee': () => import('./people/MessageRecipientPage.vue'),
  'pages/familyMessage/get_sendman': () => import('./people/SenderPage.vue'),
})
