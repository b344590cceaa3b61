import { events } from '@/core/events'
import { globalData, store } from '@/core/store'
import { alive, wait } from './alive'

/** A step that answers "end" is the last one of this start. */
type Step = () => unknown

export interface HomeSteps {
  /** Each of these two is over when its pictures are. */
  showAdvert: Step
  showFirstPictures: Step
  openScreen: Step
  askAgreement: Step
  showPromotions: Step
  showOfficialAccounts: Step
  checkUnpaidCall: Step
  remindOfBalance: Step
  offerRestart: Step
  showMarketing: Step
  joinCommunity: Step
}

/** Long enough that home has settled before a push opens its page. */
const settling = 2400
const beforeAgreement = 1000

/** What a family sees one after the other when home opens. It ends with the page. */
export async function startHome(home: HomeSteps, page: AbortSignal, isPromoting = false) {
  const over = (step: Step) => alive(page, step())
  const ends = async (step: Step) => (await over(step)) === 'end'
  const mustAgree = () => store.familyinfo.phoneAgree === 'N'

  if (store.qdpop && store.advertFlag) await over(home.showAdvert)
  if (store.leadingFlag) await over(home.showFirstPictures)
  home.openScreen()
  void alive(page, wait(settling)).then(() => events.emit('pushMessage'))
  if (mustAgree() && store.sx_xy) void alive(page, wait(beforeAgreement)).then(home.askAgreement)

  if (isPromoting && (await ends(home.showPromotions))) return
  if (!store.familyinfo.id) return
  for (const step of [home.showOfficialAccounts, home.checkUnpaidCall, home.remindOfBalance]) {
    if (await ends(step)) return
  }
  const { versionName } = globalData
  if (versionName && versionName !== store.versionName) void home.offerRestart()
  if (!mustAgree()) {
    if (store.qdpop) await over(home.showMarketing)
    store.qdpop = true
  }
  const { communityUserId, accState } = store.userinfo
  if (!communityUserId || !accState) await over(home.joinCommunity)
}
