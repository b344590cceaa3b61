import { writeServerTime } from '@/core/format'
import { type Sent, sendOnce } from '@/core/sending'
import { accepted, askServer, endpointTable, serverNow, serverToday } from '@/core/server'
import { type CheckRollRecord, rollCallsOf } from '@/features/correction/history'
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

const dayOf = (moment: number) => writeServerTime(moment).slice(0, 10)

/** Those taken in the app. Right at midnight nobody knows under which day one is filed. */
async function ownRollCalls(moment: number) {
  const days = new Set([dayOf(moment), dayOf(moment + 3 * 60_000)])
  const found = await Promise.all([...days].map(rollCallsOf))
  return found.flat().filter(({ dataType }) => dataType === 'auto')
}

export const isOfToday = ({ at }: Sent<object>) => dayOf(at) === serverToday()

/** They have no names of their own, and two of them may end in the same minute. */
const keyOf = ({ checkrollDay, endTime }: CheckRollRecord) => `${checkrollDay} ${endTime}`

interface Noted {
  before: string[]
}

export const rollCallSending = sendOnce<CheckRollSubmission, true, Noted>({
  name: 'sentRollCall',
  async send(submission) {
    accepted(await askServer(endpointTable.auto_checkRoll, submission))
    return true
  },
  noteBefore: async () => ({ before: (await ownRollCalls(serverNow())).map(keyOf) }),
  async find({ at, before }) {
    const known = [...before]
    const isNew = (key: string) => {
      const place = known.indexOf(key)
      if (place >= 0) known.splice(place, 1)
      return place < 0
    }
    return (await ownRollCalls(at))
      .map(keyOf)
      .filter(isNew)
      .map(() => true)
  },
  forget: (sent) => isOfToday(sent) && makeUpReason.remove(),
})
