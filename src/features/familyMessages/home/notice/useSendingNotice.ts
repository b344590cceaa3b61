import { computed, ref } from 'vue'
import { showToast, whileLoading, whileSending } from '@/core/notices'
import { onLoad, onShow, replacePage, useGoOn, useInSight } from '@/core/pages'
import { inTime } from '@/core/sending'
import { askAccepted, endpointTable, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { ask, popupAlter } from '@/ui'
import { noteCancelled } from '../../payment'
import {
  type DefaultUnit,
  defaultUnit,
  knownUnit,
  type MessageKind,
  messageKindOf,
  openMessageHome,
  refreshDefaultUnit,
  renewTerms,
} from '../../service'
import { type Answers, obstacleMet, offersOfPlans } from '../obstacles'
import { areAllowed, waysToWrite } from '../waysToWrite'

const noAnswer = '连接超时，请稍后重试'
const patience = 10_000

/** With a `failure` they are older ones: good for a yes, but not for a no. */
type Terms = Pick<DefaultUnit, 'tag'> & { failure?: unknown }

/** What comes between a wish to write and the writing: a plan, room in the month, and what the phone has to allow. */
export function useSendingNotice() {
  const info = ref('')
  const kind = computed(() => messageKindOf(info.value))
  const word = computed(() => kind.value?.word ?? '相片')
  const goOn = useGoOn()
  const isInSight = useInSight()

  /** Other phones of the family write and buy plans, too. People read meanwhile, and only their tap waits for the answer. */
  let renewal: Promise<Terms> | undefined
  async function latestTerms(): Promise<Terms> {
    renewal ??= refreshDefaultUnit()
    const own = renewal
    try {
      return await own
    } catch (failure) {
      // The line may be back by the next tap.
      if (renewal === own) renewal = undefined
      return { ...(await knownUnit()), failure }
    }
  }

  /** For a tap: it asks once more for what has failed, which keeps nobody for long who may write by the older terms. */
  function termsInTime(): Promise<Terms> {
    const older = !renewal && mayWrite.value && defaultUnit.value
    const terms = latestTerms()
    return older ? inTime(terms, patience).catch((failure) => ({ ...older, failure })) : terms
  }

  async function cancelUnpaid() {
    const cancelling = whileSending(() => askAccepted(endpointTable.cancelAll, { messageMode: info.value }))
    await cancelling.then(
      () => {
        showToast(`已取消所有${word.value}未付款订单`)
        if (kind.value) noteCancelled(kind.value)
      },
      (failure) => tellFailure(failure, noAnswer),
    )
    // Also without an answer: it may have been done.
    renewTerms()
  }

  const offerRoom = () =>
    popupAlter.show({
      msg: `您当月${word.value}发送次数已达上限，如需发送新信件，请取消待支付${word.value}订单后再发送`,
      cancelLabel: '手动取消',
      cancel(close) {
        close()
        void openMessageHome('4-1')
      },
      successLabel: '一键取消',
      success(close) {
        close()
        void cancelUnpaid()
      },
    })

  async function offerRenewal({ title, plans }: MessageKind) {
    const msg = `您的${title}服务已过期，可能发不出去，建议先续费`
    if (await ask({ msg, cancelLabel: '暂不续费', successLabel: '前往续费' })) await openMessageHome(plans)
    // A call that comes in closes it, too.
    else if (isInSight()) toldOnce = {}
  }
  /** People hear once that a plan has ended: whether the server takes a message all the same, only it knows. */
  let toldOnce: Answers = { planEnded: offerRenewal }

  const answers: Answers = {
    ...offersOfPlans(ask),
    planEnded: undefined,
    heldByUnpaid: offerRoom,
    nothingLeft: ({ orderWord }) => showToast(`本月${orderWord}可发送次数已用完`),
  }
  const mayWrite = computed(() => {
    const terms = defaultUnit.value?.tag
    return !kind.value || Boolean(terms && !obstacleMet(terms, kind.value, answers))
  })

  /** Whether people may write; otherwise it says what keeps them from it. */
  async function check(findTerms: () => Promise<Terms>) {
    if (!kind.value) return true
    try {
      const { tag, failure } = await findTerms()
      const own = failure ? answers : { ...answers, ...toldOnce }
      const obstacle = obstacleMet(tag, kind.value, own)
      if (!obstacle || !isInSight()) return !obstacle
      if (failure) throw failure
      void own[obstacle]?.(kind.value)
    } catch (failure) {
      tellFailure(failure, noAnswer)
    }
    // By the next tap they may have done something about it.
    renewal = undefined
    return false
  }

  onLoad(({ info: wanted = '' }) => {
    info.value = wanted
  })
  onShow(() => {
    renewal = undefined
    return check(latestTerms)
  })

  const { run: write } = useAction(async () => {
    const way = waysToWrite[info.value]
    if (!(await check(() => whileLoading(termsInTime))) || !way || !(await areAllowed(way.needs))) return
    await goOn(() => replacePage(way.route, way.query))
  })

  return { word, mayWrite, write }
}
