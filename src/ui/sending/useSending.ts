import { onMounted, ref, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn, useInSight } from '@/core/pages'
import type { SendingOutcome, SendOnce, Sent } from '@/core/sending'
import { type Failure, messageOf } from '@/core/server'
import { useAction } from '@/core/use'
import { announce, inform } from '../dialog/announce'
import { extraNews, mayRepeat, untoldNews } from './untold'

/** How a page speaks of what it sends, and what it does afterwards. */
export interface SendingManner<Wish, Made> {
  /** "预约", "提现" … */
  what: string
  /** Said while it is on its way. */
  title?: string
  /** Said of a refusal for which the server has no words. */
  otherwise?: string
  /** The whole news in a sentence. */
  describe(made: Made, sent: Sent<Wish>): string
  /** What was sent, in a few words, for people who have to find out about it: "50元". */
  name?(sent: Sent<Wish>): string
  /**
   * How people find out whether it was made, when the app cannot: "查看预约记录". Without it nobody is asked before it goes
   * out again: it does no harm twice.
   */
  check?: string
  /** Opens the record from wherever people are, if it has a page. */
  show?(made: Made, sent: Sent<Wish>): unknown
  /**
   * On the page: what was submitted on it is made. An earlier wish that turns up is only announced. `isAnnounced`: people
   * were elsewhere when the answer came, and have heard it in a dialog.
   */
  onMade?(made: Made, sent: Sent<Wish>, isAnnounced: boolean): unknown
  /** Whether an earlier wish that turns up does for what was submitted on the page, too, if anything was. */
  isEnough?(sent: Sent<Wish>, made: Made, submitted?: Wish): boolean
  /** On the page, in place of the toast: the server has said no. People who are elsewhere by now only hear `reason`. */
  onRefused?(reason: string, failure: Failure): unknown
  /** On the page, in place of the dialog: it has not arrived. */
  onLost?(): unknown
  /** On the page: nothing is open any more, and people can go on. What it shows may be out of date. */
  onNotMade?(): unknown
  /** Anywhere, in place of the usual words: a sending that was taken for lost has been carried out as well. */
  onExtra?(extra: Made, sent: Sent<Wish>): unknown
}

/** What has come of one tap so far. */
interface Attempt {
  isWaitedFor: boolean
  /** A wish is `held` while an earlier one is looked for. */
  wish?: 'held' | 'sent'
  /** An earlier one that may have been made: people have to say whether to send another. */
  untold?: object
}

/** Counts the attempts that have ended: one that was begun on a closed page may clear things up for an open one. */
const endings = ref(0)

const isSentAs = (wish: object, sent: object) => JSON.stringify({ ...sent, ...wish }) === JSON.stringify(sent)

/** Sends through `sendOnce` and tells the outcome, also to people who have not waited for it. */
export function useSending<Wish extends object, Made>(
  sending: SendOnce<Wish, Made>,
  manner: SendingManner<Wish, Made>,
) {
  type Outcome = SendingOutcome<Wish, Made> | undefined
  const { what, title: onItsWay = '加载中', otherwise = `${what}失败，请稍后重试` } = manner
  const notSent = `这次的${what}还没有提交`
  const untoldOf = (sent: Sent<Wish>) => ({ what, name: manner.name?.(sent), check: manner.check })
  const goOn = useGoOn()
  const isInSight = useInSight()
  /** The page then shows `<UnclearState>` in place of its form. */
  const isUnclear = ref(Boolean(sending.unclear()))
  const isSearching = ref(false)
  let submitted: Wish | undefined

  function reopen() {
    if (sending.unclear()) return
    isUnclear.value = false
    void goOn(() => manner.onNotMade?.())
  }
  watch(endings, () => isUnclear.value && reopen())

  function tell(outcome: Outcome, attempt: Attempt) {
    if (outcome?.is === 'made') return tellMade(outcome, attempt)
    if (outcome?.is === 'unclear') return tellUnclear(attempt)
    if (outcome?.is === 'untold') return tellUntold(outcome, attempt)
    if (outcome?.is === 'refused') return tellRefused(outcome.failure as Failure)
    if (outcome?.isNews || (outcome && attempt.isWaitedFor && attempt.wish)) {
      if (outcome.words) return tellRefused(outcome.words)
      reopen()
      if (manner.onLost && isInSight()) return manner.onLost()
      inform(`网络中断，${what}没有提交成功，请重新提交`)
    }
  }

  function tellRefused(failure: Failure) {
    const reason = messageOf(failure, otherwise)
    reopen()
    if (!isInSight()) return inform(reason, `${what}没有成功`)
    return manner.onRefused ? manner.onRefused(reason, failure) : showToast(reason)
  }

  function tellUntold({ sent, isNews }: Outcome & { is: 'untold' }, attempt: Attempt) {
    reopen()
    if (attempt.wish !== 'held') {
      if (isNews)
        inform(manner.check ? untoldNews(untoldOf(sent)) : `还不能确定${what}是否成功，您可以重新提交`)
    } else if (attempt.isWaitedFor && isInSight()) attempt.untold = sent
    else if (attempt.isWaitedFor) inform(notSent)
  }

  function tellUnclear({ isWaitedFor, wish }: Attempt) {
    const text = `还不能确定${what}是否成功，请稍后查询结果`
    if (!sending.unclear()) {
      if (isWaitedFor && wish === 'held') inform(`网络连接失败，${notSent}`)
    } else if (isInSight()) showToast(text)
    else if (wish === 'sent') inform(text)
  }

  function tellMade({ made, sent, wasAnswered, isNews, extra }: Outcome & { is: 'made' }, attempt: Attempt) {
    const { onExtra = (_, earlier) => manner.check && inform(extraNews(untoldOf(earlier))) } = manner
    void extra.then((one) => one && onExtra(one.made, one.sent))
    const news = manner.describe(made, sent)
    async function announceNews(msg: string) {
      if (!manner.show) return inform(msg)
      if (await announce({ msg, cancelLabel: '我知道了', successLabel: `查看${what}` }))
        manner.show(made, sent)
    }

    const isOwn = submitted && isSentAs(submitted, sent)
    if (!isOwn && !manner.isEnough?.(sent, made, submitted)) {
      if (attempt.isWaitedFor && attempt.wish) void announceNews(`${news}\n${notSent}`)
      else if (isNews) void announceNews(news)
      return reopen()
    }
    const isAnnounced = isNews && !isInSight()
    if (isAnnounced) void announceNews(news)
    if (!wasAnswered && isInSight()) showToast(news, { duration: 4000, position: 'top' })
    isUnclear.value = false
    return goOn(() => manner.onMade?.(made, sent, isAnnounced))
  }

  /** People may stop waiting: what was sent is remembered, and its outcome is told when it comes. */
  const { run, busy } = useAction(async (begin: (attempt: Attempt) => Promise<Outcome>) => {
    const attempt: Attempt = { isWaitedFor: true }
    const course = begin(attempt)
    const told = course.then((outcome) => tell(outcome, attempt)).finally(() => endings.value++)
    const title = () => (isSearching.value ? `正在确认${what}结果` : onItsWay)
    try {
      await whileLoading(() => course, { title })
    } catch (failure) {
      if (attempt.wish === 'held') inform(notSent)
      throw failure
    } finally {
      attempt.isWaitedFor = isSearching.value = false
      isUnclear.value = Boolean(sending.unclear())
    }
    await told
    return attempt.untold as Sent<Wish> | undefined
  })

  async function submit(wish: Wish, isRepeated = false): Promise<void> {
    const untold = await run((attempt) => {
      submitted = wish
      attempt.wish = 'held'
      return sending.submit(wish, {
        isRepeated,
        isWanted: () => attempt.isWaitedFor,
        onSend() {
          attempt.wish = 'sent'
        },
        onSearch() {
          if (attempt.isWaitedFor) isSearching.value = true
        },
      })
    })
    if (untold && (await mayRepeat(untoldOf(untold)))) await submit(wish, true)
  }

  async function findOut() {
    await run(() => {
      isSearching.value = true
      return sending.findOut()
    })
  }
  onMounted(() => isUnclear.value && findOut())

  return {
    prepare: sending.prepare,
    submit: (wish: Wish) => submit(wish, !manner.check),
    findOut,
    busy,
    isUnclear,
    isSearching,
  }
}
