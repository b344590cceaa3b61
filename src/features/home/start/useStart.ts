import { onMounted, ref, shallowRef } from 'vue'
import { events } from '@/core/events'
import { showToast } from '@/core/notices'
import { onLoad, onUnload, topRoute } from '@/core/pages'
import { messageOf } from '@/core/server'
import { store } from '@/core/store'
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
  const advert = useCover()
  const banner = shallowRef<BannerItem>()
  const first = useCover()
  const pictures = shallowRef<readonly string[]>([])
  let arrivingPictures: Promise<string[]> | undefined
  let isPromoting = false

  onLoad(({ noloadExecution, adverting, ppointmenting }) => {
    isPromoting = Boolean(adverting || ppointmenting)
    if (noloadExecution === 'yes' || topRoute() !== 'pages/index/home') store.advertFlag = false
    if (store.leadingFlag) arrivingPictures = fetchFirstPictures()
    if (!store.ifguide && store.familyinfo.phone) events.emit('initPushReciver')
  })

  async function showAdvert() {
    banner.value = await inTime(patience, fetchAdvert())
    if (banner.value) await advert.open()
    store.advertFlag = false
  }

  async function showFirstPictures() {
    const arrived = await inTime(patience, arrivingPictures ?? fetchFirstPictures())
    // Without an answer they are tried again at the next start.
    if (!arrived) return
    pictures.value = arrived
    if (arrived.length) await first.open()
    store.leadingFlag = false
  }

  function openScreen() {
    isScreenOpen.value = true
    store.ifguide = false
    store.if_Arrears = true
    if (store.familyinfo.phone) void askPermissions(ask)
  }

  const offerRestart = async () => {
    if (await ask(questions.restart)) events.emit('ywlogout')
  }

  const enterCommunity = () =>
    joinCommunity().catch((failure) => showToast(messageOf(failure, '社区登录失败,请稍后重新登录')))

  onMounted(() => {
    void setStatusBar('dark')
    const own = { showAdvert, showFirstPictures, openScreen, offerRestart, joinCommunity: enterCommunity }
    const steps = { ...laterSteps, ...own, askAgreement: () => askAgreement(ask) }
    void startHome(steps, page.signal, isPromoting)
  })

  return { isScreenOpen, advert, banner, first, pictures }
}
