import { ref } from 'vue'
import { events } from '@/core/events'
import { onLoad, onUnload, topRoute } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { firstDrawing } from '@/platform/firstDrawing'
import { setStatusBar } from '@/platform/statusBar'
import type { BannerItem } from '@/ui/banners'
import { joinCommunity } from '../account/community'
import { questions } from '../questions/questions'
import type { Ask } from '../questions/useQuestions'
import { askAgreement } from './agreement'
import { inTime } from './alive'
import { laterSteps } from './laterSteps'
import { askPermissions } from './permissions'
import { fetchAdvert, fetchFirstPictures } from './pictures'
import { startHome } from './startHome'
import { useCover } from './useCover'

/** On a slow network the family reaches home without pictures. */
const patience = 2500

/** Brings the family from the opening of the app to the main screen. */
export function useStart(ask: Ask) {
  const page = new AbortController()
  onUnload(() => page.abort())

  const isScreenOpen = ref(false)
  const advert = useCover<BannerItem>()
  const first = useCover<readonly string[]>()

  async function showAdvert() {
    const banner = await inTime(patience, fetchAdvert())
    if (banner) await advert.show(banner)
    store.advertFlag = false
  }

  // They travel while the advert is shown.
  const arriving = store.leadingFlag ? fetchFirstPictures() : Promise.resolve([])
  arriving.catch(() => {})

  async function showFirstPictures() {
    const pictures = await inTime(patience, arriving)
    // Without an answer they are tried again at the next start.
    if (!pictures) return
    if (pictures.length) await first.show(pictures)
    store.leadingFlag = false
  }

  function openScreen() {
    isScreenOpen.value = true
    store.ifguide = false
    store.if_Arrears = true
    if (store.familyinfo.phone) void firstDrawing().then(() => askPermissions(ask))
  }

  const steps = {
    ...laterSteps,
    showAdvert,
    showFirstPictures,
    openScreen,
    askAgreement: () => askAgreement(ask),
    offerRestart: async () => {
      if (await ask(questions.restart)) events.emit('ywlogout')
    },
    joinCommunity: () =>
      joinCommunity().catch((failure) => tellFailure(failure, '社区登录失败,请稍后重新登录')),
  }

  // Before the page is drawn, so that a start without pictures draws nothing but the main screen.
  onLoad(({ noloadExecution, adverting, ppointmenting }) => {
    void setStatusBar('dark')
    if (noloadExecution === 'yes' || topRoute() !== 'pages/index/home') store.advertFlag = false
    if (!store.ifguide && store.familyinfo.phone) events.emit('initPushReciver')
    void startHome(steps, page.signal, Boolean(adverting || ppointmenting))
  })

  return { isScreenOpen, advert, first }
}
