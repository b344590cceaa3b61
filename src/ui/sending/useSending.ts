import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn, useInSight } from '@/core/pages'
import type { SendingOutcome, SendOnce, Sent } from '@/core/sending'
import { messageOf, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { announce } from '../dialog/announce'

/** How a page speaks of what it sends, and what it does afterwards. */
export interface SendingManner<Wish, Made> {
  /** "预约", "提现" … */
  what: string
  /** Said of a refusal for which the server has no words. */
  otherwise: string
  /** The whole news in a sentence, for people who have left the page. */
  describe(made: Made, sent: Sent<Wish>): string
  /** Opens the record from wherever they are. */
  show(made: Made, sent: Sent<Wish>): unknown
  /** On the page. `sent` may be an earlier wish that has turned up in place of the one now on the screen. */
  onMade(made: Made, sent: Sent<Wish>, wasAnswered: boolean): unknown
  /** On the page: nothing was made, and people can try again. */
  onNotMade?(): unknown
  /** Anywhere: a sending that was taken for lost has been carried out as well. */
  onExtra?(extra: Made, sent: Sent<Wish>): unknown
}

const understood = { cancelLabel: null, successLabel: '我知道了' }

/** Sends through `sendOnce` and tells the outcome, also to people who have not waited for it. */
export function useSending<Wish extends object, Made>(
  sending: SendOnce<Wish, Made>,
  manner: SendingManner<Wish, Made>,
) {
  type Outcome = SendingOutcome<Wish, Made> | undefined
  const { what } = manner
  const goOn = useGoOn()
  const isInSight = useInSight()
  /** The page then shows `<UnclearState>` in place of its form. */
  const isUnclear = ref(Boolean(sending.unclear()))
  const isSearching = ref(false)

  async function tell(outcome: Outcome) {
    isUnclear.value = Boolean(sending.unclear())
    if (outcome?.is === 'made') return tellMade(outcome)
    if (outcome?.is === 'unclear') {
      const msg = `还不能确定${what}是否成功，请稍后查询结果`
      if (!isInSight()) void announce({ msg, ...understood })
      else if (outcome.failure) tellFailure(outcome.failure, '网络连接失败，请检查网络状态')
      else showToast(msg)
      return
    }
    if (outcome?.is === 'lost')
      void announce({ msg: `网络中断，${what}没有提交成功，请重新提交`, ...understood })
    if (outcome?.is === 'refused') {
      const reason = messageOf(outcome.failure, manner.otherwise)
      if (isInSight()) showToast(reason)
      else void announce({ title: `${what}没有成功`, msg: reason, ...understood })
    }
    if (!isUnclear.value) void goOn(() => manner.onNotMade?.())
  }

  async function tellMade({ made, sent, wasAnswered, isNews, extra }: Outcome & { is: 'made' }) {
    void extra.then((one) => one !== undefined && manner.onExtra?.(one, sent.repeats ?? sent))
    if (isNews && !isInSight()) {
      const news = { msg: manner.describe(made, sent), cancelLabel: '我知道了', successLabel: `查看${what}` }
      void announce(news).then((isWanted) => isWanted && manner.show(made, sent))
    }
    await goOn(() => manner.onMade(made, sent, wasAnswered))
  }

  /** People may stop waiting: what was sent is remembered, and its outcome is told when it comes. */
  const { run, busy } = useAction(async (begin: (isWaiting: () => boolean) => Promise<Outcome>) => {
    let isWaiting = true
    const course = begin(() => isWaiting)
    const told = course.then(tell)
    try {
      await whileLoading(() => course, {
        title: () => (isSearching.value ? `正在确认${what}结果` : '加载中'),
      })
    } finally {
      isWaiting = isSearching.value = false
      isUnclear.value = Boolean(sending.unclear())
    }
    await told
  })

  const submit = (wish: Wish) =>
    run((isWanted) =>
      sending.submit(wish, {
        isWanted,
        onSearch() {
          isSearching.value = isWanted()
        },
      }),
    )

  const findOut = () =>
    run(() => {
      isSearching.value = true
      return sending.findOut()
    })

  return { submit, findOut, busy, isUnclear, isSearching }
}
