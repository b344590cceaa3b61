import { ref, watch } from 'vue'
import { type Query, type Route, supersede } from '@/core/pages'
import { store } from '@/core/store'
import { messageKinds } from './kinds'

const home = 'pages/familyMessage/remarks/remarks/remarks'

const writing: Route[] = [
  'pages/index/components/instructions',
  'pages/familyMessage/remarks/record',
  'pages/familyMessage/remarks/components/voice/sendVoice',
  'pages/familyMessage/send',
  'pages/familyMessage/addressee',
  'pages/familyMessage/get_sendman',
  ...Object.values(messageKinds).flatMap(({ composer, payPage }) => [composer, payPage]),
]

/** For `supersede` and `closePages`: once a message is on the server, back must not lead to where it was written. */
export const isWritingPage = (route: Route) => writing.includes(route)

/** "4-1": the tab with the orders, and there the second filter. The family's last one of this run is shown again. */
export const tabPath = ref('0')
watch(
  () => store.familyinfo.id,
  () => {
    tabPath.value = '0'
  },
  { flush: 'sync' },
)

/** Opens the service's own home at one of its tabs; what was open for writing is over then, and there is never a second home below. */
export function openMessageHome(path = tabPath.value, query?: Query) {
  tabPath.value = path
  return supersede((route) => route === home || isWritingPage(route), home, { url: path, ...query })
}
