/*
 * Checks how the sending of a lawyer's application ends: made, refused or lost. The server is a
 * mock with two parts, `answer` for the application and `listed` for the records, which the
 * sending can consult when the answer decides nothing. Each test sets these, then runs `apply`
 * under fake timers.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import type { LawyerMeeting } from '../../records/lawyerMeetings'
import { lawyerSending } from './sentLawyerMeeting'

// Only `askServer` is replaced; the endpoint table and `saysYes` stay real, since the code under
// test decides with them.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))

// Not the account's own numbers: a colleague applies on this phone.
const applicant = { phone: '13900139000', cardno: '440106199001010019' }
const application = {
  year: '2025-03-07',
  time: '09:00-09:30',
  orderphone: applicant.phone,
  ordercardno: applicant.cardno,
  syoufk: 'jy-qingshan',
}
const wish = { application, inmate: '李明', place: '天河区司法局' }
const made = {
  id: '1',
  pername: '李明',
  famsyouname: '天河区司法局',
  reservationdate: '2025-03-07 09:00-09:30',
}

/**
 * Null is allowed in the fields because a listed record may lack its time.
 */
let listed: { [Field in keyof LawyerMeeting]?: LawyerMeeting[Field] | null }[]
/** What the server answers to the application; it may list one more from then on. */
let answer: () => Promise<object>

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'lawyer-1' }
  listed = []
  vi.mocked(askServer).mockImplementation((async (
    endpoint: unknown,
    { status, phone, cardno }: Record<string, string>,
  ) => {
    if (endpoint === endpointTable.save_lsyy) return answer()
    // Records are given out only for the applicant's own phone and card number. A lookup with the
    // account's numbers would find nothing, and the cases that expect `made` would fail.
    const isTheirs = status === '未审批' && phone === applicant.phone && cardno === applicant.cardno
    return {
      status: 1,
      result: { '青山监狱,jy-qingshan': isTheirs ? listed : [], '临江监狱,jy-linjiang': null },
    }
  }) as typeof askServer)
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers()
})

async function apply() {
  // The promise is not awaited at once: under fake timers any wait inside it ends only when the
  // next line moves the clock on.
  const course = lawyerSending(application.syoufk).submit(wish)
  await vi.advanceTimersByTimeAsync(60_000)
  return course
}

// The wish starts at 09:00. A record of the same day without a time, or with midnight, still
// counts, while 09:30 or the next day does not.
it.each([
  ['written in another way', { reservationdate: '2025-3-7 9:00' }, 'made'],
  ['without a time', { reservationdate: null }, 'lost'],
  ['with its day alone', { reservationdate: '2025-03-07' }, 'made'],
  ['with midnight for its time', { reservationdate: '2025-03-07 00:00:00' }, 'made'],
  ['at a place of another name', { famsyouname: '广州市天河区司法局' }, 'made'],
  ['at another time', { reservationdate: '2025-03-07 09:30-10:00' }, 'lost'],
  ['on another day', { reservationdate: '2025-03-08 00:00:00' }, 'lost'],
  ['with somebody else', { pername: '吴刚' }, 'lost'],
])('takes a record %s for the unanswered application or not', async (_, own, is) => {
  // The record appears and the request then fails without a status, as when the application
  // arrived but its answer got lost.
  answer = async () => {
    listed.push({ ...made, ...own })
    throw {}
  }
  expect(await apply()).toMatchObject({ is })
})

it('does not take the record of an earlier application for this one', async () => {
  // Listed before the application is sent, so an equal record proves nothing about this one.
  listed.push(made)
  answer = () => Promise.reject({})
  expect(await apply()).toMatchObject({ is: 'lost' })
})

// The inner status decides where it is given, as number or text. With a null result and no status
// the outcome stays open, and as nothing is listed it is `lost`. An outer 0 refuses, but a 500
// does not: its words are kept.
it.each([
  [{ status: 1, result: { status: 1 } }, { is: 'made' }],
  [{ status: 1, result: { status: 'true' } }, { is: 'made' }],
  [
    { status: 1, result: { status: 0, message: '已约满' } },
    { is: 'refused', failure: { message: '已约满' } },
  ],
  [
    { status: 1, result: { status: 'false', message: '已约满' } },
    { is: 'refused', failure: { message: '已约满' } },
  ],
  [
    { status: 0, message: '材料不全', result: null },
    { is: 'refused', failure: { message: '材料不全' } },
  ],
  [{ code: 200, result: null }, { is: 'lost' }],
  [
    { status: 500, message: '系统异常' },
    { is: 'lost', words: { message: '系统异常' } },
  ],
])('takes the answer %j for %j', async (reply, outcome) => {
  answer = async () => reply
  expect(await apply()).toMatchObject(outcome)
})
