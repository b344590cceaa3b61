import { events } from '@/core/events'
import { globalData, store } from '@/core/store'
import { pause } from '@/core/use'
import { alive } from './alive'

/** A step that answers "end" is the last one of this start. */
type Step = () => unknown

export interface HomeSteps {
  /** Each of these two is over when its pictures are. */
  showAdvert: Step
  showFirstPictures: Step
  openScreen: Step
  askAgreement: Step
  offerRestart: Step
  joinCommunity: Step
}

/** Each is over when the server has answered; none waits until what it shows is closed. */
export interface LaterSteps {
  showPromotions(column: string): unknown
  showOfficialAccounts: Step
  checkUnpaidCall: Step
  remindOfBalance: Step
  /** While the restart is asked about, nothing is offered. */
  showMarketing(isRestartAsked: () => boolean): unknown
}

/** What the flow that has led home tells it. */
export type Arrival = Partial<Record<'pop' | 'adverting' | 'ppointmenting', string>>

/** Long enough that home has settled before a push opens its page. */
const settling = 2400

/** What a family sees one after the other when home opens. It ends with the page. */
export async function startHome(
  home: HomeSteps,
  laterSteps: Promise<LaterSteps>,
  page: AbortSignal,
  { pop, adverting, ppointmenting }: Arrival = {},
) {
  const over = (step: Step) => alive(page, step())
  const mustAgree = () => store.familyinfo.phoneAgree === 'N'

  let isRestartAsked = false

  async function offerRestart() {
    isRestartAsked = true
    await home.offerRestart()
    isRestartAsked = false
  }

  async function showMarketing() {
    if (store.qdpop && pop !== 'yes')
      await over(async () => (await laterSteps).showMarketing(() => isRestartAsked))
    store.qdpop = true
  }

  if (store.qdpop && store.advertFlag) await over(home.showAdvert)
  if (store.leadingFlag) await over(home.showFirstPictures)
  home.openScreen()
  void alive(page, pause(settling)).then(() => events.emit('pushMessage'))
  if (mustAgree() && store.sx_xy) void over(home.askAgreement).then(showMarketing)

  const isAgreed = !mustAgree()
  if (!store.familyinfo.id) return
  const later = await alive(page, laterSteps)
  const column = adverting ? 'identificationSuccess' : ppointmenting && 'videoAppointmentsEnd'
  // Neither can end the start, and an advert that hangs must not keep people from hearing of a debt.
  if (column) later.showPromotions(column)
  later.showOfficialAccounts()
  for (const step of [later.checkUnpaidCall, later.remindOfBalance]) {
    if (!store.familyinfo.id || (await over(step)) === 'end') return
  }
  const { versionName } = globalData
  if (versionName && versionName !== store.versionName) void offerRestart()
  if (isAgreed) await showMarketing()
  const { communityUserId, accState } = store.userinfo
  if (!communityUserId || !accState) await over(home.joinCommunity)
}
