import { endpointTable, type Failure, httpWQ } from '@/core/server'
import { dayEvent, type EventId, removeEvent, sendWithEvent } from '@/features/days/phoneEvents'
import { agreed, type CountDownDay, deleteDay, findDays } from '../record'
import type { EditedDay } from './day'

const tooLate = '生日类型不能添加将来日期'
export const noFutureBirthday = '暂不支持设置未来生日提醒'

const alike = async ({ type, title }: EditedDay) =>
  (await findDays()).filter((day) => day.type === type && day.title === title)

type Made = Partial<Pick<CountDownDay, 'id'>> & EventId

/** Sent once: a family would count down twice. */
export const newDays = sendWithEvent<EditedDay, Made, { known: string[] }>({
  name: 'sentDay',
  kind: 'day',
  eventOf: dayEvent,

  async send({ commutation, ...day }) {
    const reductions = { commutation: commutation.map(({ reduceDay }) => reduceDay) }
    const sent = day.type === '1' ? { ...day, ...reductions } : day
    try {
      agreed(await httpWQ(endpointTable.addCountdownDay, sent, { method: 'POST' }))
    } catch (failure) {
      const { message } = failure as Failure
      throw message === tooLate ? { ...(failure as Failure), message: noFutureBirthday } : failure
    }
    return {}
  },

  noteBefore: async (day) => ({ known: (await alike(day)).map(({ id }) => id) }),
  find: async ({ known, ...day }) => (await alike(day)).filter(({ id }) => !known.includes(id)),
  idOf: ({ id }) => id,
})

/** A day that was taken for lost and has been made after all, beside the one that was sent again. */
export async function withdraw(extra: Made) {
  if (!extra.id) return
  await deleteDay({ id: extra.id })
  await removeEvent(extra)
}
