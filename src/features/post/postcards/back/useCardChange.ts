import { givenUp, whileLoading } from '@/core/notices'
import { goBack, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import {
  type PlacedMail,
  readBeforeChange,
  readPlacedMail,
  sendChange,
  useOrderChange,
} from '@/features/post/letterOrders'
import { ask } from '@/ui'
import { endChange, orderedCard, printedFields, uploadCard } from '../postcard'

/** To the list of orders, which loads anew. After a reload the front below was never there to end the change. */
async function leave() {
  await goBack(2)
  endChange()
}

/** What people change of it. */
const shownOn = ({
  params,
  tmEmailOrderContent: words,
}: Pick<PlacedMail, 'params' | 'tmEmailOrderContent'>) =>
  JSON.stringify([params, words.emailContent, words.emailAllContent])

const replaces = () =>
  ask({
    msg: '这张明信片刚才修改过，可能是在别的手机上。继续提交，那次改的内容就没有了。',
    cancelLabel: '先不提交',
    successLabel: '继续提交',
  })

/** Sends an ordered card as it is now, and whole: what another phone has changed meanwhile would be gone. */
export function useCardChange() {
  const goOn = useGoOn()
  const changeOrder = useOrderChange()
  /** It may have arrived without an answer. */
  const sent: string[] = []

  return async () => {
    const order = store.modPostcardOrder as PlacedMail
    const key = { id: order.id, orderType: 2 } as const
    try {
      const upload = () => uploadCard(orderedCard).then(() => readBeforeChange(key))
      const now = await whileLoading(upload, { title: '提交中...' })
      const isOwn = !now || [shownOn(order), ...sent].includes(shownOn(now))
      if (!isOwn && !(await replaces())) return
    } catch (failure) {
      if (failure !== givenUp) tellFailure(failure, '提交失败，请重试')
      return
    }
    const printed = printedFields(orderedCard)
    sent.push(shownOn(printed))
    const outcome = await changeOrder({
      id: order.id,
      what: '明信片',
      send: () => sendChange(order, printed),
      isDone: async () => shownOn(await readPlacedMail(key)) === shownOn(printed),
    })
    if (outcome === 'done') await goOn(leave)
  }
}
