import { dateFormat } from '@/core/format'
import { lunarOf } from '@/features/days/lunar'
import { type DayToRemember, longestText, usualReminders } from '@/features/days/phoneEvents'
import type { Problem } from '@/ui'
import type { Kind } from '../record'

/** What people fill in; a new day has no `id` yet, and no date until they choose one. */
export interface EditedDay extends DayToRemember {
  id?: string
  type: Kind
}

export const newDay = (type: Kind): EditedDay => ({
  type,
  title: '',
  targetTime: '',
  isSolar: '1',
  coverUrl: '',
  reminderDate: [...usualReminders],
  repetition: words[type].canRepeat ? '0' : '2',
  stick: '0',
  alarmClock: '1',
  massage: '',
  commutation: [],
})

/** By the calendar in use; a lunar day is told by both. */
export function chosenDate({ targetTime, isSolar }: EditedDay) {
  const date = dateFormat('YYYY年mm月dd日', targetTime)
  const lunar = isSolar === '0' ? lunarOf(targetTime) : undefined
  return lunar ? `${date} ${lunar.IMonthCn}${lunar.IDayCn}` : date
}

export const longestTitle = 15
const titleLimit = `标题不能超过${longestTitle}个字`
/** For people who type: nothing more fits in. */
export const fullTitle = ({ title }: EditedDay): Problem => [[...title].length >= longestTitle, titleLimit]
/** For a title that comes in one piece: it is not shortened. */
export const longTitle = ({ title }: EditedDay): Problem => [[...title].length > longestTitle, titleLimit]
export const fullMassage = ({ massage }: EditedDay): Problem => [
  [...massage].length >= longestText,
  `备注内容不能超过${longestText}字`,
]

interface Words {
  adding: string
  editing: string
  /** What its date is called. */
  date: string
  title: string
  massage: string
  /** The sheet of titles to choose from. */
  titles: string
  /** Its picture in the answer of `getCoverImg`. */
  cover: string
  /** People say if it does; birthdays and festivals come every year. */
  canRepeat: boolean
}

export const words: Record<Kind, Words> = {
  '1': {
    adding: '添加亲人相聚',
    editing: '编辑倒数日',
    date: '目标日期',
    title: '距离相聚、探监等',
    massage: '等待是需要力量的，写下一段激励自己的话语吧~',
    titles: '添加倒计时',
    cover: 'countdownDay',
    canRepeat: true,
  },
  '2': {
    adding: '添加纪念日',
    editing: '编辑纪念日',
    date: '纪念日',
    title: '如结婚、第一次约会、领证纪念日',
    massage: '记录下当天的美好回忆吧~',
    titles: '添加纪念日',
    cover: 'memorial',
    canRepeat: true,
  },
  '3': {
    adding: '添加生日',
    editing: '编辑生日',
    date: '出生日期',
    title: '如父母、朋友、伴侣的生日等',
    massage: 'TA喜欢什么？想收到什么礼物？关于你们之间的美好回忆？都可以记录下来哦~',
    titles: '添加生日',
    cover: 'birthday',
    canRepeat: false,
  },
  '4': {
    adding: '添加节日',
    editing: '编辑节日',
    date: '节日时间',
    title: '输入节日名称',
    massage: '描述下节日趣闻吧~',
    titles: '选择节日',
    cover: 'festival',
    canRepeat: false,
  },
}

export const repetitions = [
  { code: '0', name: '不重复' },
  { code: '1', name: '每月重复' },
  { code: '2', name: '每年重复' },
]
