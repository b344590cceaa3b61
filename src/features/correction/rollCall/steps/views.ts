import type { Component } from 'vue'
import type { Place } from '@/platform/location'
import IconMatched from '~icons/ph/check-circle'
import IconPosition from '~icons/ph/map-pin'
import IconFace from '~icons/ph/user-focus'
import IconTrouble from '~icons/ph/warning-circle'
import { addressOf } from './address'

export interface Card {
  icon: Component
  title: string
  text?: string
  /** Begins a step, or repeats it. */
  button?: string
  /** The picture does the same as the button. */
  isPictureButton?: boolean
}

export const cards = {
  located: { icon: IconPosition, title: '定位成功', button: '重新获取' },
  unlocated: {
    icon: IconTrouble,
    title: '定位失败',
    text: '请确保您的系统定位已经开启',
    button: '重新获取',
  },
  face: {
    icon: IconFace,
    title: '请将脸正对手机屏幕',
    text: '请处于明亮无背景光环境中，并保持人脸清晰，五官无遮挡（摘下眼镜等可能造成反光的物品）',
    button: '开始认证',
    isPictureButton: true,
  },
  matched: { icon: IconMatched, title: '校验成功' },
  mismatched: { icon: IconTrouble, title: '校验失败', text: '录像与人脸不匹配', button: '重新校验' },
  refused: { icon: IconTrouble, title: '点名异常', text: '原因：', button: '重新点名' },
} satisfies Record<string, Card>

export const foundAt = (place: Place | undefined) => {
  const address = addressOf(place)
  return address && `定位地址：${address}`
}

export interface View {
  /** Its place among the steps, which stand above the card. */
  at?: 0 | 1
  card?: Card
  /** The button that leads on, below the card. */
  next?: '下一步' | '提交点名' | '提交'
  isBlocked?: boolean
  /** Asked before people go on. */
  question?: string
}

/** What the page shows at each moment of a roll call. Its beginning and its end have cards of their own. */
export const views = {
  window: {},
  locating: { at: 0, card: { icon: IconPosition, title: '正在获取定位' } },
  located: { at: 0, card: cards.located, next: '下一步' },
  unlocated: { at: 0, card: cards.unlocated, next: '下一步', isBlocked: true },
  face: { at: 1 },
  checking: { at: 1, card: { icon: IconFace, title: '正在校验身份' }, next: '提交点名', isBlocked: true },
  matched: {
    at: 1,
    card: { ...cards.matched, text: '还差最后一步，请提交点名' },
    next: '提交点名',
  },
  mismatched: {
    at: 1,
    card: cards.mismatched,
    next: '提交',
    question: '录像与人脸不匹配，是否确认提交',
  },
  unchecked: {
    at: 1,
    card: { ...cards.mismatched, text: '还没有核对人脸，请重新校验' },
    next: '提交',
    question: '还没有核对人脸，是否确认提交',
  },
  refused: { card: cards.refused },
  done: {},
} satisfies Record<string, View>
