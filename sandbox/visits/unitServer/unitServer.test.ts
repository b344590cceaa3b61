/*
 * Sends requests through the sandbox's handlers in memory, with no network port. One helper asks
 * the unit's own server, with the filter as JSON in the address; others post to the main server,
 * which keeps to the same unit or passes the request on to it. Both ways compete for the same
 * rooms. A test reads a free time, books it, then decides, cancels or advances the clock and reads
 * the lists again.
 */
import { Hono } from 'hono'
import { beforeEach, expect, test, vi } from 'vitest'
import { endpointTable } from '../../../src/core/server/endpoints'
import { answer } from '../../server/answer'
import { advance, decide, stopClock, waiting } from '../../server/clock'
import { handlers } from '../../server/features'
import type { Data } from '../../server/operations'
import { reset } from '../../server/state'
import { weather } from '../../server/weather'

const app = new Hono().all('*', (exchange) => answer(exchange as never, handlers))
// Bookings are shared state that outlives a test, so without the reset a slot booked in one would
// be missing in the next.
beforeEach(() => {
  reset()
  stopClock()
})

/** What a unit's own server answers. */
async function unit(key: keyof typeof endpointTable, filter: Data) {
  const json = encodeURIComponent(JSON.stringify({ data: { filter } }))
  return (await app.request(`/server/unit/jy-qingshan/${endpointTable[key]}&json=${json}`)).json()
}

const main = (key: keyof typeof endpointTable, data: Data) =>
  app.request(`/server/9053/${endpointTable[key]}`, {
    method: 'POST',
    headers: { authorization: 'lawyer-1', 'Content-Type': 'application/json' },
    body: JSON.stringify({ syoufk: 'jy-qingshan', ...data }),
  })
const relayed = (key: keyof typeof endpointTable, data: Data) =>
  main('remote_meeting_common', { action: endpointTable[key], ...data })

const mother = '440106196803120028'
const [perinfofk, famsyoufk] = ['4401000123', 'place-tianhe']
const times = { perSyouId: 'jy-qingshan', famSyouId: famsyoufk }
const slots = async () =>
  (await unit('get_meeting_time', times)).result.result as { year: string; timeList: Data[] }[]

/** The first slot that is free, as a request names it. */
async function freeTime() {
  // Only the first offered day is looked at. On fresh state it has a free slot, since just one of
  // the six positions is closed a day: on the 10th (5 + 10) % 6 is 3, so 15:00 is closed and 09:00
  // comes first.
  const [{ year, timeList }] = (await slots()) as [{ year: string; timeList: Data[] }]
  return { year, time: timeList.find(({ status }) => status > 0)!.time as string }
}

const orderer = { ordername: '王秀兰', orderphone: '13800138000', ordercardno: mother }
const bookAsFamily = (time: Data) =>
  unit('sent_video_meeting', {
    ...{ ...orderer, ...time, perinfofk, famsyoufk, type: 'APP' },
    familyinfos: [`relative-${perinfofk}-1`],
  })

async function bookAsLawyer(time: Data) {
  const photo = { base64: 'data:image/png;base64,AAAA' }
  // The certificate is uploaded first, because the booking refers to it by the file name that the
  // upload answers.
  const { filename } = (await (await main('remote_meeting_upload', photo)).json()).result.result
  const [name, phone, cardno] = ['陈明哲', '13800138018', '440106198604160018']
  const reply = await main('save_lsyy', {
    ...{ ...time, perinfofk, famsyoufk, persyoufk: 'jy-qingshan', type: 'APP', lx: 'sfxzyy', lxtype: '律师' },
    ...{ ordername: name, orderphone: phone, ordercardno: cardno },
    familyList: [{ name, phone, cardno, relation: '律师' }],
    files: [{ filename }],
  })
  return reply.json()
}

const records = async (status: string) =>
  (await unit('getReservationListByFamilyinfofk', { status, cardno: mother })).result.rows as Data[]

test('of a family and a lawyer who want the same slot, the faster gets it until it is given back', async () => {
  const time = await freeTime()
  expect((await bookAsFamily(time)).result.status).toBe(1)
  expect((await bookAsLawyer(time)).result).toEqual({
    status: 0,
    message: expect.stringContaining('已被预约'),
  })
  expect(await freeTime()).not.toEqual(time)

  const made = (await records('未审批')).find(({ reservationdate }) => reservationdate.includes(time.year))
  await unit('video_cancel', { ids: [made!.reservationfk] })
  expect((await bookAsLawyer(time)).result.status).toBe(1)
})

test.each([
  ['通过', '审批通过', '已会见'],
  ['拒绝', '未通过', '未通过'],
])(
  'a meeting that the unit decides about with %s is %s, and after its time %s',
  async (choice, decided, over) => {
    const { year, time } = await freeTime()
    await bookAsFamily({ year, time })
    // A list holds one status, so four are asked, and the one that has the booking tells its
    // state; undefined means that none has it.
    const stateNow = async () => {
      const lists = await Promise.all(['未审批', '审批通过', '已会见', '未通过'].map(records))
      return lists.flat().find(({ reservationdate }) => reservationdate === `${year} ${time}`)?.status
    }
    expect(await stateNow()).toBe('未审批')
    decide(waiting().find(({ title }) => title.includes(year))!.id, choice)
    expect(await stateNow()).toBe(decided)
    // Five days in minutes. The first offered day is at most three days off, from a Friday to
    // Monday, so the slot is over by then. An approved booking turns to met when it is next read;
    // a refused one stays as it is.
    advance(5 * 24 * 60)
    expect(await stateNow()).toBe(over)
  },
)

test('the main server hands on what it is asked; what is missing and what is lost goes by the name of that', async () => {
  const { result } = await (await relayed('get_mtime_ls', times)).json()
  expect(result.result).toEqual(await slots())

  // The failure is bound to one endpoint, so the request to another in between must pass and leave
  // it waiting.
  Object.assign(weather, { next: 'refusing', only: 'get_mtime_ls' })
  expect((await relayed('get_meeting_place', { meetingplace: 'no', municipalityfk: '110105' })).status).toBe(
    200,
  )
  expect((await relayed('get_mtime_ls', times)).status).toBe(503)

  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const lacking = await relayed('get_perinfo_by_code', { name: '李明', idcard: '440106199005170036' })
  expect([lacking.status, lacking.headers.get('Lacks')]).toEqual([422, 'data.filter.syoucode'])
  warn.mockRestore()
})
