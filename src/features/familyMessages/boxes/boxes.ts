import type { Component } from 'vue'
import IconSend from '~icons/ph/paper-plane-tilt-bold'
import IconWrite from '~icons/ph/pencil-simple-line-bold'
import type { MessageKindName } from '../service'

export interface Box {
  name: 'received' | 'sent'
  title: string
  /** Of its messages. */
  type: 1 | 2
}

const received: Box = { name: 'received', title: '收件箱', type: 2 }
const sent: Box = { name: 'sent', title: '发件箱', type: 1 }

interface BoxScreen {
  bar: string
  boxes: [Box, ...Box[]]
  /** Begins a new message. */
  start: string
  icon: Component
  /** Said in place of that when the month is used up; the others learn it from the notice before the writing. */
  usedUp?: string
  /** While it is unpaid. */
  isChangeable: boolean
}

/** In what the lists of letters, videos and photos differ. */
export const boxScreens: Record<MessageKindName, BoxScreen> = {
  letter: { bar: '家书', boxes: [received, sent], start: '写信', icon: IconWrite, isChangeable: true },
  video: { bar: '发视频', boxes: [sent], start: '发送', icon: IconSend, isChangeable: true },
  image: {
    bar: '发相片',
    boxes: [sent],
    start: '发送',
    icon: IconSend,
    usedUp: '尊敬的用户您好，您本月发送相片次数已用完',
    isChangeable: false,
  },
}
