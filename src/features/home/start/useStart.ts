import { ref } from 'vue'
import { events } from '@/core/events'
import { onLoad } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { joinCommunity } from '@/features/account'
import { firstDrawing } from '@/platform/firstDrawing'
import type { BannerItem } from '@/ui/banners'
import { questions } from '../questions/questions'
import type { Questions } from '../questions/useQuestions'
import { askAgreement } from './agreement'
import { alive, isHomeInSight, usePageLife } from './alive'
import { beginPatience } from './patience'
import { askPermissions } from './permissions'
import { fetchAdvert, fetchFirstPictures } from './pictures'
import { type LaterSteps, startHome } from './startHome'
import { useCover } from './useCover'

const beforeAgreement = 1000

/** Brings the family from the opening of the app to the main screen. */
export function useStart({ ask, expect }: Questions, laterSteps: Promise<LaterSteps>) {
  const page = usePageLife()

  const isScreenOpen = ref(false)
  const advert = useCover<BannerItem>()
  const first = useCover<readonly string[]>()
  const patience = beginPatience()

  async function showAdvert() {
    const banner = await patience.inTime(fetchAdvert().catch(() => undefined))
    if (banner && isHomeInSight()) await advert.show(banner)
    store.advertFlag = false
  }

  let arriving: Promise<readonly string[] | undefined> = Promise.resolve(undefined)

  async function showFirstPictures() {
    const pictures = await patience.inTime(arriving)
    // Without an answer, or when people are elsewhere, they are tried again at the next start.
    if (!pictures || !isHomeInSight()) return
    if (pictures.length) await first.show(pictures)
    store.leadingFlag = false
  }

  function openScreen() {
    isScreenOpen.value = true
    store.ifguide = false
    store.if_Arrears = true
    // The look for a new version begins when the reminders have arrived.
    void expect('forcedUpdate', laterSteps)
    if (store.familyinfo.phone) {
      const asking = firstDrawing().then(() => askPermissions(ask))
      void expect('consent', asking)
    }
  }

  const steps = {
    showAdvert,
    showFirstPictures,
    openScreen,
    async askAgreement() {
      await alive(page, expect('consent', pause(beforeAgreement)))
      await askAgreement(ask)
    },
    offerRestart: async () => {
      if (await ask(questions.restart)) events.emit('ywlogout')
    },
    joinCommunity: () =>
      joinCommunity('pages/index/home').catch((failure) => {
        if (isHomeInSight()) tellFailure(failure, '社区登录失败,请稍后重新登录')
      }),
  }

  // Before the page is drawn, so that a start without pictures draws nothing but the main screen.
  onLoad(({ noloadExecution, ...arrival }) => {
    const isStart = store.advertFlag && noloadExecution !== 'yes' && isHomeInSight()
    if (!isStart) store.advertFlag = false
    // They travel while the advert is shown.
    else if (store.leadingFlag) arriving = fetchFirstPictures().catch(() => undefined)
    if (!store.ifguide && store.familyinfo.phone) events.emit('initPushReciver')
    void startHome(steps, laterSteps, page, arrival)
  })

  return { isScreenOpen, advert, first, stopWaiting: patience.end }
}
