import { showToast } from '@/core/notices'
import { goBack, openPage, useGoOn } from '@/core/pages'
import { inform, useSending } from '@/ui'
import {
  type DefaultUnit,
  goesAtOnce,
  heldMessage,
  type MessageKind,
  type MessageWish,
  messageSending,
  nameOfWish,
  openMessageHome,
} from '../service'

/** Sends a message for which nothing is due, and holds any other until people pay for it. */
export function useHandIn(kind: MessageKind) {
  const goOn = useGoOn()

  const sending = useSending(messageSending, {
    what: '发送',
    check: '查看已发送的家信',
    otherwise: '发送失败',
    name: ({ wish }) => nameOfWish(wish),
    describe: (_, { wish }) => `${nameOfWish(wish)}已发送成功`,
    onMade(_, { isPaidEach }) {
      showToast('发送成功')
      return isPaidEach ? openMessageHome() : goBack()
    },
    onExtra: (_, { wish }) => inform(`之前没有成功的${nameOfWish(wish)}后来也发送了，不用再发。`),
  })

  function handIn(unit: DefaultUnit, wish: MessageWish, isReply: boolean) {
    if (goesAtOnce(unit, kind, isReply)) return sending.submit({ wish, isPaidEach: unit.tag.type === '3' })
    const accordTimePay = kind.heldAs
    const slot = heldMessage(accordTimePay)
    const last = slot.read()
    const earlier = heldMessage('earlierMessage')
    // The end of one earlier message can be told. Where there are two, the last one is let go if people know it is unpaid.
    if (last?.messageId && (last.heard !== 'unpaid' || !earlier.read())) earlier.write(last)
    slot.write(wish)
    return goOn(() => openPage(kind.payPage, { accordTimePay, imageNum: wish.photos?.length }))
  }

  return { ...sending, handIn }
}
