/*
 * Sends a new day to the server, and finds listed days of the same type and title that it may be
 * compared with.
 */
import { endpointTable, type Failure } from '@/core/server'
import { sendWithEvent, writeDay } from '@/features/days/phoneEvents'
import { findDays } from '../record'
import type { EditedDay } from './day'

const tooLate = '生日类型不能添加将来日期'
export const noFutureBirthday = '暂不支持设置未来生日提醒'

export const newDays = sendWithEvent<EditedDay>({
  kind: 'day',
  async send({ commutation, ...day }) {
    try {
      // Only days of type '1' are sent with their reductions.
      await writeDay(endpointTable.addCountdownDay, day.type === '1' ? { ...day, commutation } : day)
    } catch (failure) {
      const { message } = failure as Failure
      // The server's message is matched word for word; other failures pass unchanged.
      throw message === tooLate ? { ...(failure as Failure), message: noFutureBirthday } : failure
    }
  },
  alike: async ({ type, title }) =>
    (await findDays()).filter((day) => day.type === type && day.title === title),
})
