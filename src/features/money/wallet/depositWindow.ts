import { type AppointmentRecord, readServerTime, serverNow } from '@/core/server'

const windowSeconds = 600

/** Whole seconds that a booking made at `cretime` may still wait for its deposit; none are left at 0 and below. */
export const depositSecondsLeft = (cretime: string, now = serverNow()) =>
  Math.trunc(windowSeconds - (now - readServerTime(cretime)) / 1000)

/** A booking with less time left will have lapsed before it is paid. */
export const isWorthPaying = ({ cretime }: Pick<AppointmentRecord, 'cretime'>) =>
  depositSecondsLeft(cretime) > 30

/** Only such a booking has a window; it is not looked at before the deposit is paid. */
export const awaitsDeposit = ({ status, payMode, depositPayStatus }: Partial<AppointmentRecord>) =>
  status === 'W' && payMode === 'deposit' && depositPayStatus === 'N'

/** Why the deposit of a booking cannot be paid any more. */
export const notPayableText = (booking?: AppointmentRecord) =>
  booking?.depositPayStatus === 'Y' ? '押金已支付，不用再付' : '该预约已取消或超时，请重新预约'

/** "9分钟5秒" */
export const timeLeftText = (seconds: number) => `${Math.trunc(seconds / 60)}分钟${seconds % 60}秒`
