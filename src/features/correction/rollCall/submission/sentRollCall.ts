import { serverDay } from '@/core/format'
import { type Sent, sendOnce } from '@/core/sending'
import { accepted, askServer, endpointTable, isRefusal, serverNow, serverToday } from '@/core/server'
import { rollCallsOf } from '@/features/correction/history'
import { makeUpReason } from '../window/makeUpReason'

export interface CheckRollSubmission {
  /** Empty texts while the position is not known. */
  lng: number | ''
  lat: number | ''
  location: string
  province: string
  city: string
  area: string
  videoPath: string
  videoPhotoUrl: string
  /** The number that was read aloud. */
  speakContent: string
  reRollReason: string
}

/** Those taken in the app. Right at midnight nobody knows under which day one is filed. */
async function ownRollCalls(moment: number) {
  const days = new Set([serverDay(moment), serverDay(moment + 3 * 60_000)])
  const found = await Promise.all([...days].map(rollCallsOf))
  return found.flat().filter(({ dataType }) => dataType === 'auto')
}

export const isOfToday = ({ at }: Sent<object>) => serverDay(at) === serverToday()

interface Noted {
  /** How many there were; absent when the book was refused, as it may be while it is empty. */
  before?: number
}

export const rollCallSending = sendOnce<CheckRollSubmission, true, Noted>({
  name: 'sentRollCall',
  async send(submission) {
    accepted(await askServer(endpointTable.auto_checkRoll, submission))
    return true
  },
  // They are counted, since they have no names, and two of them may end in the same minute.
  noteBefore: () =>
    ownRollCalls(serverNow()).then(
      ({ length }) => ({ before: length }),
      (failure) => {
        if (!isRefusal(failure)) throw failure
        return {}
      },
    ),
  async find({ at, before }) {
    const found = await ownRollCalls(at)
    // One a day does, unless the office finds it abnormal.
    const own = before === undefined ? found.filter(({ isUnusual }) => isUnusual !== 1) : found.slice(before)
    return own.map(() => true)
  },
  mayBeRepeated: true,
  forget: (sent) => isOfToday(sent) && makeUpReason.remove(),
})
