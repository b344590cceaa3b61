/*
 * Drives the sending, following and deleting of records against a small server held in two
 * variables and a phone calendar kept in localStorage, then checks that both name the same events.
 * A test usually sets the weather by queueing one odd answer of the server, starts a course of
 * work, and lets fake time run through its pauses before it looks at the phone. State is shared
 * through localStorage, the signed-in family and the module's variables, so it is laid out anew
 * before each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { askCalendar, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { calendar } from '@/platform/simulated/calendar'
import { announcements } from '@/ui/dialog/announce'
import { catchUp, type NotePadEntry, sendWithEvent } from '.'
import { dropDoubt, expectChange, followChange, settle } from './inStep'
import { deleteEventsOf } from './ownEvents'

vi.mock('@/core/server', async (original) => {
  // One mock answers for both functions, so a reply queued with a "Once" goes to whichever of them
  // is called first. The rest of the module stays real, which the endpoint table needs.
  const ask = vi.fn()
  return { ...(await original<object>()), askCalendar: ask, orderCalendar: ask }
})

type Note = NotePadEntry & { id: string; calendarId?: string }
const lost = { errMsg: 'no connection' }
const refused = { status: 0, message: '该日程不存在或已删除' }
/**
 * Unlike the refusal above, this does not settle whether the record exists: the first table below
 * expects "refused" or "made" after it, depending on whether the note is there.
 */
const refusedByCode = { http: 200, code: 500 }
const phone = (): { id: string; title: string }[] =>
  JSON.parse(localStorage.getItem('simulated-calendar') ?? '[]')

/** The server, with one note at most beside what the family's other phone has written. */
let note: Note | undefined
/**
 * Found by its id like the note, but `save` never touches it.
 */
let older: Note | undefined
const save = vi.fn(async (sent: Partial<Note>) => {
  if (!note) throw refused
  Object.assign(note, sent)
})
const text = {
  title: '买药',
  content: '',
  site: '',
  allDay: '0',
  startTime: '2027-06-10 09:00',
  endTime: '2027-06-10 10:00',
}
const wish = { ...text, repetition: '0', reminder: ['0'] }

/**
 * Each call builds a new sender, as a restarted app would: what it knows of earlier sendings comes
 * from what was kept, not from the closure. The search for namesakes hands back the note whatever
 * its title.
 */
const sending = () =>
  sendWithEvent<typeof wish>({ kind: 'note', send: add, alike: async () => (note ? [note] : []) })
const add = vi.fn(async (sent: object) => {
  note = { id: 'note-1', ...wish, ...sent }
})

/**
 * Five minutes of fake time pass before the outcome is awaited; a course that sleeps between
 * attempts would otherwise never wake.
 */
async function ended<T>(course: Promise<T>) {
  await vi.advanceTimersByTimeAsync(300_000)
  return course
}

/** Each event of the phone has its record, and the record its event. */
const expectInStep = () => expect(phone().map(({ id }) => id)).toEqual(note ? [note.calendarId] : [])

beforeEach(async () => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  note = undefined
  older = undefined
  // Forgets the calls but not a lasting implementation, so a test that makes `save` fail for good
  // has to put it back itself.
  save.mockClear()
  // Set again before each test, since some replace it with a lasting refusal.
  vi.mocked(askCalendar).mockImplementation(async (endpoint, data) => {
    if (endpoint === endpointTable.saveAssisEdit) return save(data as Note)
    if (endpoint === endpointTable.getAllCountDownDay) return {}
    const found = [note, older].find((one) => one?.id === (data as Note).id)
    if (!found) throw refused
    // The server is sent codes but answers with texts. The digits of "5分钟前" lead `reminderCodes`
    // back to "0", the code in `wish`, so the reminder does not look changed. The spread hands out
    // a copy, which later changes of the note do not reach.
    return { ...found, reminder: ['5分钟前'] }
  })
})
afterEach(() => void vi.useRealTimers())

// `weather` decides whether `make` runs before the request ends. In the fourth row `make() ??
// refusedByCode` first creates the note and then rejects, because `make` returns undefined.
it.each<[string, (make: () => void) => Promise<void>, string]>([
  ['is made', async (make) => make(), 'made'],
  ['is refused', () => Promise.reject(refused), 'refused'],
  ['only a code refuses', () => Promise.reject(refusedByCode), 'refused'],
  ['was made before a code refused it', (make) => Promise.reject(make() ?? refusedByCode), 'made'],
  ['is lost', () => Promise.reject(lost), 'lost'],
])('a new note that %s has an event only when it stands', async (_, weather, is) => {
  add.mockImplementationOnce((sent) =>
    weather(() => {
      note = { id: 'note-1', ...wish, ...sent }
    }),
  )
  expect(await ended(sending().submit(wish))).toMatchObject({ is })
  expectInStep()
})

it.each<[string, (submit: ReturnType<typeof sending>['submit']) => Promise<unknown>]>([
  ['as it is sent again', (submit) => submit(wish)],
  ['as people see it', () => catchUp('note', [note!])],
])('a note that turns up %s, after it was taken for lost, has its event again', async (_, look) => {
  let arrive = () => {}
  add.mockImplementationOnce(async (sent) => {
    // The request fails at once, but its note appears only when the test calls this. By then the
    // event it names has been deleted, so the record must be given a new number.
    arrive = () => {
      note = { id: 'note-1', ...wish, ...sent }
    }
    throw lost
  })
  const { submit } = sending()
  await ended(submit(wish))
  expect(phone()).toEqual([])
  arrive()
  await ended(look(submit))
  expect(phone()).toHaveLength(1)
  expectInStep()
})

it('the words of lost notes are there until people have left the form that held them, each on its own', async () => {
  const other = { ...wish, title: '复诊' }
  const { submit } = sending()
  for (const words of [wish, other]) {
    add.mockRejectedValueOnce(lost)
    await ended(submit(words))
  }
  // Newest first. Giving up one wording leaves the other, and the second `giveUp` must keep the
  // first in its list, or "复诊" would come back.
  expect(sending().lost()).toEqual([other, wish])
  sending().giveUp([other])
  expect(sending().lost()).toEqual([wish])
  sending().giveUp([wish])
  expect(sending().lost()).toEqual([])
})

it('nobody is given the older words back while nobody knows what has become of the newer ones', async () => {
  const { submit, lost: words } = sending()
  add.mockRejectedValueOnce(lost)
  await ended(submit(wish))
  // This promise never settles and only five seconds pass, so the second sending is still open
  // when the words are read. The first is lost by then and would otherwise be offered.
  add.mockReturnValueOnce(new Promise(() => {}))
  void submit({ ...wish, title: '复诊' })
  await vi.advanceTimersByTimeAsync(5000)
  expect(words()).toEqual([])
})

it('the words of a note that may have been added stay while people look for it, until they add another', async () => {
  const alike = () => Promise.reject(refusedByCode)
  const notes = sendWithEvent<typeof wish>({ kind: 'note', send: add, alike })
  add.mockRejectedValueOnce(lost)
  expect(await ended(notes.submit(wish))).toMatchObject({ is: 'untold' })
  // Has no effect on this wish: `giveUp` takes only those marked as lost, and here the failed
  // search leaves it open whether the note was made.
  notes.giveUp([wish])
  expect(notes.lost()).toEqual([wish])
  await ended(notes.submit({ ...wish, title: '复诊' }, { isRepeated: true }))
  expect(notes.lost()).toEqual([])
})

describe('the event of a changed note', () => {
  beforeEach(async () => {
    await ended(sending().submit(wish))
    // Changed on the server alone, so the phone still says "买药" when each test starts.
    note!.title = '复诊'
  })

  it.each<[string, () => void]>([
    ['at once', () => {}],
    ['when the request is lost', () => save.mockRejectedValueOnce(lost)],
    [
      'when the reply is lost',
      () =>
        save.mockImplementationOnce(async (sent) => {
          // The server has taken the new number although the caller sees a failure; the next
          // attempt meets a record that already names the new event.
          Object.assign(note!, sent)
          throw lost
        }),
    ],
  ])('follows it %s', async (_, weather) => {
    weather()
    await ended(followChange('note', 'note-1'))
    expect(phone()).toMatchObject([{ title: '复诊' }])
    expectInStep()
  })

  it('undoes nothing that another phone changes while it is written', async () => {
    vi.mocked(askCalendar).mockImplementationOnce(async () => {
      // The copy is taken before the title changes, so the caller works with "复诊" while the server
      // says "住院". Sending the whole copy back would undo that.
      const asked = { ...note!, reminder: ['5分钟前'] }
      note!.title = '住院'
      return asked
    })
    await ended(followChange('note', 'note-1'))
    expect(note?.title).toBe('住院')
    expectInStep()
  })

  it('waits for a better connection', async () => {
    save.mockRejectedValue(lost)
    await ended(followChange('note', 'note-1'))
    save.mockReset().mockImplementation(async (sent) => {
      Object.assign(note!, sent)
    })
    await ended(settle())
    expect(phone()).toMatchObject([{ title: '复诊' }])
    expectInStep()
  })

  it('waits while another family is signed in', async () => {
    save.mockImplementationOnce(async () => {
      // The refusal comes after the family has changed, so it says nothing about the note. Its
      // event must outlast this, and is followed once the first family is back.
      store.familyinfo = { id: 'family-2' }
      throw refused
    })
    await ended(followChange('note', 'note-1'))
    store.familyinfo = { id: 'family-1' }
    await ended(settle())
    expect(phone()).toMatchObject([{ title: '复诊' }])
    expectInStep()
  })

  it('does not wait for another one that gets no answer', async () => {
    // The first course hangs for good; the second has to get through without it.
    vi.mocked(askCalendar).mockImplementationOnce(() => new Promise(() => {}))
    void followChange('note', 'note-1')
    await ended(followChange('note', 'note-1'))
    expect(phone()).toMatchObject([{ title: '复诊' }])
    expectInStep()
  })

  it.each<[string, string | undefined, () => Promise<unknown>]>([
    [
      'changed',
      '住院',
      () => {
        note!.title = '住院'
        return followChange('note', 'note-1')
      },
    ],
    [
      'deleted',
      undefined,
      async () => {
        note = undefined
        await deleteEventsOf('note', 'note-1')
        dropDoubt('note-1')
      },
    ],
  ])('follows no answer so late that people have %s the note since', async (_, title, act) => {
    const asked = { ...note!, reminder: ['5分钟前'] }
    vi.mocked(askCalendar).mockImplementationOnce(
      () => new Promise((answer) => setTimeout(answer, 20_000, asked)),
    )
    void followChange('note', 'note-1')
    await vi.advanceTimersByTimeAsync(12_000)
    // Twelve seconds in, the old answer is still eight away. Announcing the change before acting
    // is also the order in which `carryOut` works, and that answer must then count for nothing.
    expectChange('note', 'note-1')
    await ended(act())
    expect(note?.title).toBe(title)
    expectInStep()
  })

  it('stays while the service refuses everything', async () => {
    // The list is refused as well as the note, so a refusal of this one record is no proof that it
    // was deleted.
    vi.mocked(askCalendar).mockRejectedValue({ status: 0, code: 500 })
    await ended(followChange('note', 'note-1'))
    expectInStep()
  })

  it('stays when the service was in trouble for a moment', async () => {
    await ended(followChange('note', 'note-1'))
    vi.mocked(askCalendar).mockRejectedValueOnce(refusedByCode)
    await ended(followChange('note', 'note-1'))
    expect(phone()).toHaveLength(1)
    expectInStep()
  })

  it('goes with the note', async () => {
    await ended(followChange('note', 'note-1'))
    note = undefined
    await deleteEventsOf('note', 'note-1')
    expect(phone()).toEqual([])
  })

  it('is given up when the note is deleted meanwhile', async () => {
    save.mockImplementationOnce(async () => {
      note = undefined
      await deleteEventsOf('note', 'note-1')
      throw refused
    })
    await ended(followChange('note', 'note-1'))
    expect(phone()).toEqual([])
  })
})

describe('a note that has no event on an iPhone', () => {
  beforeEach(() => {
    // On this platform a record names its event in `iosCalendarId`. The tests here count the
    // phone's events, because `expectInStep` compares `calendarId`.
    device.platform = 'ios'
    note = { id: 'note-1', ...wish }
  })
  afterEach(() => {
    device.platform = 'android'
    announcements.length = 0
  })

  it('gets one, however long people think about the question for the calendar', async () => {
    const answer = new Promise<{ result: 'granted' }>((allow) =>
      setTimeout(allow, 25_000, { result: 'granted' }),
    )
    const asking = vi.spyOn(calendar, 'requestFullCalendarAccess').mockReturnValue(answer)
    void followChange('note', 'note-1')
    // Two courses want an event for the same note while the question stays open for 25 seconds;
    // just one may be written.
    await ended(catchUp('note', [note!]))
    asking.mockRestore()
    expect(phone()).toHaveLength(1)
  })

  it('gets one when the phone has ended the app, for the calendar that people opened, before the reply', async () => {
    note = undefined
    localStorage.setItem('simulated-allowances', '["calendar"]')
    add.mockImplementationOnce((sent) => {
      note = { id: 'note-1', ...wish, ...sent }
      return new Promise(() => {})
    })
    void sending().submit(wish)
    await vi.advanceTimersByTimeAsync(1000)
    localStorage.removeItem('simulated-allowances')
    // The new sender has sent nothing itself, so `isOfThisRun` is false and the note it finds is
    // followed at once. The first sender would merely wait for the calendar, as no event was
    // written.
    await ended(sending().findOut())
    expect(phone()).toHaveLength(1)
  })

  it('has people asked once to open the calendar, also when nobody knows whether it was changed', async () => {
    localStorage.setItem('simulated-allowances', '["calendar"]')
    expectChange('note', 'note-1')
    await ended(settle())
    expect(announcements).toHaveLength(1)
  })
})

describe('with two phones in a family', () => {
  const dentist = { id: '17', title: '牙医' }
  const madeElsewhere = { id: 'note-1', ...wish, calendarId: '17' }

  it('one never takes away what the other calls by the same number', async () => {
    localStorage.setItem('simulated-calendar', JSON.stringify([dentist]))
    // A copy, since `save` writes into the note and the comparison below needs `madeElsewhere` as
    // it was.
    note = { ...madeElsewhere }
    await ended(followChange('note', 'note-1'))
    expect(phone()).toMatchObject([dentist, { title: '买药' }])
    expect(note).toEqual(madeElsewhere)
    await deleteEventsOf('note', 'note-1')
    expect(phone()).toEqual([dentist])
  })

  it.each(['牙医', '买药'])('a new event is not given to “%s”, which has its number there', async (title) => {
    older = { ...madeElsewhere, id: 'note-0', title, calendarId: '1' }
    add.mockImplementationOnce(async (sent) => {
      // Runs while the new event has no record yet. With the title "买药" the older note matches it
      // in both number and title, which is all that `recognise` compares.
      void catchUp('note', [older!])
      note = { id: 'note-1', ...wish, ...sent }
    })
    await ended(sending().submit(wish))
    expect(note).toMatchObject({ calendarId: '1' })
    await ended(catchUp('note', [older, note!]))
    await deleteEventsOf('note', 'note-0')
    expectInStep()
  })

  it('an event whose sending was cut off goes to the record that has its number and its title', async () => {
    // Finding no namesake, the sender never learns the note's id and its event stays without a
    // record. `catchUp` then has to match number "1" and the title: "牙医" fails on the title, "买药"
    // fits.
    const { submit } = sendWithEvent<typeof wish>({ kind: 'note', send: add, alike: async () => [] })
    await ended(submit(wish))
    older = { ...madeElsewhere, id: 'note-0', title: '牙医', calendarId: '1' }
    await ended(catchUp('note', [older, note!]))
    await deleteEventsOf('note', 'note-0')
    expectInStep()
    await deleteEventsOf('note', 'note-1')
    expect(phone()).toEqual([])
  })

  it('what was changed on one is changed on the other when people see it there', async () => {
    await ended(sending().submit(wish))
    await ended(catchUp('note', [note!]))
    const [before] = phone()
    await ended(catchUp('note', [note!]))
    // The whole entry is compared, id included, so an unchanged note must not have its event
    // written anew.
    expect(phone()).toEqual([before])
    note!.title = '复诊'
    await ended(catchUp('note', [note!]))
    expect(phone()).toMatchObject([{ title: '复诊' }])
    expectInStep()
  })

  it('a day that was deleted on one rings on the other until people see the list there', async () => {
    note = { ...madeElsewhere, time: '2027年06月10日' } as Note
    await ended(followChange('day', 'note-1'))
    expect(phone()).toHaveLength(1)
    note = undefined
    // The day is missing from the list and the server refuses its id; this phone hears of the
    // deletion in no other way.
    await ended(catchUp('day', []))
    expect(phone()).toEqual([])
  })
})
