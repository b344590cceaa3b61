import { readDate } from '../format'
import { readServerTime } from '../server'

const second = 1000
/** What the server writes may lie so long before what we take for its time. */
const leeway = 30 * second
/** Later than that the server carries out no request. */
const longestCourse = 3 * 60 * second

const lastOfMinute = 59 * second
const hasNoSeconds = (time: string) => /^[^:]*:\d+$/.test(time)

type RecordTime = string | number | undefined

/** The first and the last moment that a record's time may mean. */
function momentsOf(time: RecordTime) {
  const text = readDate(String(time)).trim()
  const first = Number(time) || readServerTime(text)
  return [first, first + (hasNoSeconds(text) ? lastOfMinute : 0)] as const
}

/** Whether a record was made since the sending. */
export const isSince = ({ at }: { at: number }, time: RecordTime) => momentsOf(time)[1] >= at - leeway

/** Whether it was, and so soon that the sending may have made it. */
export const isSoonAfter = (sent: { at: number }, time: RecordTime) =>
  isSince(sent, time) && momentsOf(time)[0] <= sent.at + longestCourse
