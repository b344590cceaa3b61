import { isIdCard } from '@/core/format'

/** Somebody inside, as typed in a form. */
export interface TypedInmate {
  perinfoname: string
  /** Whether `perinfoidcard` is the unit's own number for them, or that of their identity card. */
  perinfotype: 'code' | 'idcard'
  perinfoidcard: string
}

export interface InmateWords {
  title: string
  nameLabel: string
  namePlaceholder?: string
  kindLabel: string
  /** What can be typed, in the order in which it is offered. */
  kinds: Record<TypedInmate['perinfotype'], string>
  /** The field for the unit's own number. */
  codeLabel: string
  /** "请输入" + this + "编号" */
  placeholderNoun: string
}

export const isNoIdCard = ({ perinfotype, perinfoidcard }: TypedInmate) =>
  perinfotype === 'idcard' && !isIdCard(perinfoidcard)

export const isNoName = (text: string) => /[^\p{Script=Han}\u3400-\u9fffA-Za-z0-9·.]/u.test(text)
