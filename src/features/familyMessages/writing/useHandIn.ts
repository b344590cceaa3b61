import { showToast } from '@/core/notices'
import { goBack, openPage, useGoOn } from '@/core/pages'
import { useSending } from '@/ui'
import {
  type DefaultUnit,
  goesAtOnce,
  heldMessage,
  type MessageKind,
  type MessageWish,
  messageKindOf,
  messageSending,
  openMessageHome,
} from '../service'

/** Sends a message for which nothing is due, and holds any other until people pay for it. */
export function useHandIn(kind: MessageKind) {
  const goOn = useGoOn()

  const sending = useSending(messageSending, {
    what: '家信发送',
    check: '查看已发送的家信',
    otherwise: '发送失败',
    describe: (_, { wish }) => `给${wish.perinfoName}的${messageKindOf(wish.messageMode)?.word}已发送成功`,
    onMade(_, { isPaidEach }) {
      showToast('发送成功')
      return isPaidEach ? openMessageHome() : goBack()
    },
  })

  function handIn(unit: DefaultUnit, wish: MessageWish, isReply: boolean) {
    if (goesAtOnce(unit, kind, isReply)) return sending.submit({ wish, isPaidEach: unit.tag.type === '3' })
    const accordTimePay = kind.heldAs
    heldMessage(accordTimePay).write(wish)
    return goOn(() => openPage(kind.payPage, { accordTimePay, imageNum: wish.photos?.length }))
  }

  return { ...sending, handIn }
}
