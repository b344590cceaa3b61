import { serverDay } from '@/core/format'
import { cannotTell, type Sent, sendOnce } from '@/core/sending'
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

const moment = ({ checkrollDay, endTime }: CheckRollRecord) => `${checkrollDay} ${endTime}`

/** Those taken in the app, the newest first. Right at midnight nobody knows under which day one is filed. */
async function ownRollCalls(at: number) {
  const days = new Set([serverDay(at), serverDay(at + 3 * 60_000)])
  const found = await Promise.all([...days].map(rollCallsOf))
  return found
    .flat()
    .filter(({ dataType }) => dataType === 'auto')
    .sort((a, b) => moment(b).localeCompare(moment(a)))
}

/** As the office's book has it. */
export interface FiledRollCall {
  checkrollDay: string
  /** 1 once the office has found it abnormal: another one can be taken. */
  isUnusual?: number
}

export const isOfToday = ({ checkrollDay }: FiledRollCall) => checkrollDay === serverToday()

interface Noted {
  /** How many there were; absent when the book did not come or was refused, as it may be while it is empty. */
  before?: number
}

export const rollCallSending = sendOnce<CheckRollSubmission, FiledRollCall, Noted>({
  name: 'sentRollCall',
  async send(submission) {
    const at = serverNow()
    accepted(await askServer(endpointTable.auto_checkRoll, submission))
    const sent = { checkrollDay: serverDay(at) }
    if (isOfToday(sent)) return sent
    // It was accepted around midnight, and only the book tells for which day.
    const [filed] = await ownRollCalls(at).catch(() => [])
    return filed ?? sent
  },
  // They are counted, since they have no names, and two of them may end in the same minute.
  noteBefore: async () => ({ before: (await ownRollCalls(serverNow())).length }),
  async find({ at, before, lost }) {
    const found = await ownRollCalls(at)
    if (before !== undefined) return found.slice(0, Math.max(0, found.length - before))
    // One a day does, unless the office finds it abnormal.
    const enough = found.filter(({ isUnusual }) => isUnusual !== 1)
    if (enough.length && lost === 'refused') throw cannotTell
    return enough
  },
  isOver: ({ isUnusual }) => isUnusual === 1,
  mayBeRepeated: true,
  // Each day wants its own.
  personOf: ({ at = serverNow() }: Partial<Sent<CheckRollSubmission>>) => serverDay(at),
  forget: (_, filed) => isOfToday(filed) && makeUpReason.remove(),
})
