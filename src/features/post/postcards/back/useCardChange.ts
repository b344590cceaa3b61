import { givenUp, whileLoading } from '@/core/notices'
import { goBack, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { type PlacedMail, readPlacedMail, sendChange, useOrderChange } from '@/features/post/letterOrders'
import { endChange, orderedCard, printedFields, uploadCard } from '../postcard'

/** To the list of orders, which loads anew. After a reload the front below was never there to end the change. */
async function leave() {
  await goBack(2)
  endChange()
}

/** Sends an ordered card as it is now. */
export function useCardChange() {
  const goOn = useGoOn()
  const changeOrder = useOrderChange()

  return async () => {
    const order = store.modPostcardOrder as PlacedMail
    try {
      await whileLoading(() => uploadCard(orderedCard), { title: '提交中...' })
    } catch (failure) {
      if (failure !== givenUp) tellFailure(failure, '提交失败，请重试')
      return
    }
    const { text, signature } = orderedCard
    const printed = printedFields(orderedCard)
    const outcome = await changeOrder({
      id: order.id,
      what: '明信片',
      send: () => sendChange(order, printed),
      async isDone() {
        const { params, tmEmailOrderContent: words } = await readPlacedMail({ id: order.id, orderType: 2 })
        return params === printed.params && words.emailContent === text && words.emailAllContent === signature
      },
    })
    if (outcome === 'done') await goOn(leave)
  }
}
