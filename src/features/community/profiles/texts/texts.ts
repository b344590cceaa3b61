import type { Problem } from '@/ui'

/** Ideographs and capitals count whole, small letters and digits half. */
const weightOf = (name: string) =>
  name.split('').reduce((sum, unit) => sum + (/[a-z\d]/.test(unit) ? 0.5 : 1), 0)

const isTooHeavy = (name: string): Problem => [weightOf(name) > 10, '昵称最多10个汉字/20个字母']
const isOdd = (name: string): Problem => [/[^\u3400-\u9fffa-zA-Z\d]/.test(name), '昵称不能含有特殊字符']

declare module '@/core/events' {
  interface AppEvents {
    /** The signature was sent. */
    editInfo: undefined
  }
}

interface ProfileText {
  bar: string
  hint: string
  note?: string
  /** The most characters that the field takes. */
  most?: number
  /** Said while people type. */
  typing?: (trimmed: string) => Problem[]
  /** What keeps `typed` from being sent in place of `before`. */
  problems: (typed: string, before: string) => Problem[]
  /** Whether the button is pale. */
  isUnfit: (typed: string, before: string) => boolean
  failed: string
  heardAs?: 'editInfo'
}

const nickName: ProfileText = {
  bar: '修改昵称',
  hint: '请输入昵称',
  note: '改个昵称呗，最多10个汉字/20个字母哦',
  typing: (trimmed) => [isTooHeavy(trimmed), isOdd(trimmed)],
  problems(typed, before) {
    const trimmed = typed.trim()
    return [
      [!trimmed, '请输入昵称'],
      isOdd(trimmed),
      isTooHeavy(trimmed),
      [typed === (before || nickName.hint), '新昵称不能与旧昵称一致'],
    ]
  },
  isUnfit: (typed) => !typed.trim() || isOdd(typed)[0],
  failed: '网络连接失败,请稍后重试',
}

const signature: ProfileText = {
  bar: '个人签名',
  hint: '介绍一下自己吧',
  most: 100,
  problems: (typed) => [
    [!typed.trim(), '签名不为空'],
    [[...typed.trim()].length > 100, '签名字数不能大于100'],
  ],
  isUnfit: (typed, before) => !typed.trim() || typed === (before || signature.hint),
  failed: '连接超时,请稍后重试',
  heardAs: 'editInfo',
}

export const profileTexts = { nickName, signature }
export type TextName = keyof typeof profileTexts
