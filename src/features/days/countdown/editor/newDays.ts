import { newAmong } from '@/core/sending'
import { askCalendar, endpointTable, type Failure } from '@/core/server'
import { dayEvent, type EventId, sendWithEvent } from '@/features/days/phoneEvents'
import { type CountDownDay, findDays } from '../record'
import type { EditedDay } from './day'

const tooLate = '生日类型不能添加将来日期'
export const noFutureBirthday = '暂不支持设置未来生日提醒'

type Made = Partial<Pick<CountDownDay, 'id'>> & EventId

/** Sent once: a family would count down twice. */
export const newDays = sendWithEvent<EditedDay, Made>({
  name: 'sentDay',
  kind: 'day',
  eventOf: dayEvent,

  async send({ commutation, commutationProcess = '0', ...day }: EditedDay) {
    const reductions = { commutation: commutation.map(({ reduceDay }) => reduceDay), commutationProcess }
    const sent = day.type === '1' ? { ...day, ...reductions } : day
    try {
      await askCalendar(endpointTable.addCountdownDay, sent, 'POST')
    } catch (failure) {
      const { message } = failure as Failure
      throw message === tooLate ? { ...(failure as Failure), message: noFutureBirthday } : failure
    }
    return {}
  },

  ...newAmong<EditedDay, Made>({
    alike: async ({ type, title }) =>
      (await findDays()).filter((day) => day.type === type && day.title === title),
    idOf: ({ id }) => id,
  }),
})
