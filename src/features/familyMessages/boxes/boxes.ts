import type { Component } from 'vue'
import IconSend from '~icons/ph/paper-plane-tilt-bold'
import IconWrite from '~icons/ph/pencil-simple-line-bold'
import type { KindName } from '../service'

export interface Box {
  name: 'received' | 'sent'
  title: string
  /** Of its messages. */
  type: 1 | 2
}

const received: Box = { name: 'received', title: '收件箱', type: 2 }
const sent: Box = { name: 'sent', title: '发件箱', type: 1 }

/** In what the lists of letters, videos and photos differ. */
export const boxScreens: Record<
  KindName,
  { bar: string; start: string; icon: Component; boxes: [Box, ...Box[]]; isChangeable: boolean }
> = {
  letter: { bar: '家书', start: '写信', icon: IconWrite, boxes: [received, sent], isChangeable: true },
  video: { bar: '发视频', start: '发送', icon: IconSend, boxes: [sent], isChangeable: true },
  image: { bar: '发相片', start: '发送', icon: IconSend, boxes: [sent], isChangeable: false },
}
