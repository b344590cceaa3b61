import { serverDay } from '../format/dates'

let ahead = 0
let isLearnt = false

/** A phone's clock may be wrong; the server's is learnt from the date of its replies. */
export const serverNow = () => Date.now() + ahead

/** False until the first reply: a time that lies behind then may still be to come. */
export const knowsServerTime = () => isLearnt

/** "2024-03-05" and "2024-03": the day and the month under which the server files what happens now. */
export const serverToday = () => serverDay(serverNow())
export const serverMonth = () => serverToday().slice(0, 7)

export function learnServerTime(date: string | null | undefined, sent: number) {
  const told = Date.parse(date ?? '')
  if (Number.isNaN(told)) return
  isLearnt = true
  // Written, in whole seconds, at some moment since the sending: long ago, if the phone has slept meanwhile.
  const least = told - Date.now()
  const most = told + 1000 - sent
  if (ahead < least || ahead > most) ahead = (least + most) / 2
}
