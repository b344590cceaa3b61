import { expect, it } from 'vitest'
import type { NotePadEntry } from './event'
import type { SavedDay } from './kinds'
import { mergeChanges } from './mergeChanges'

const reduced = (...days: (number | string)[]) => days.map((reduceDay) => ({ reduceDay, createTime: '' }))

const read: SavedDay = {
  id: '1',
  type: '1',
  title: '明明回家',
  targetTime: '2027-10-24',
  isSolar: '1',
  repetition: '0',
  stick: '0',
  alarmClock: '1',
  reminderDate: ['0'],
  coverUrl: '',
  massage: '等你',
  commutation: reduced(60, 30),
}

type Changes = Partial<SavedDay>

it.each<[string, { here: Changes; elsewhere: Changes; sent?: Changes; saved: Changes; hasBoth?: true }]>([
  [
    'keeps what only the other phone has changed',
    {
      here: { title: '接明明' },
      elsewhere: { massage: '带上外套', stick: '1', calendarId: '7' },
      saved: { title: '接明明', massage: '带上外套', stick: '1', calendarId: '7' },
    },
  ],
  [
    'adds a reduction to those of the other phone',
    {
      here: { commutation: reduced(60, 30, '10') },
      elsewhere: { commutation: reduced(60, 30, 20) },
      saved: { commutation: reduced(60, 30, 20, '10') },
    },
  ],
  [
    'removes one alone',
    {
      here: { commutation: reduced(30) },
      elsewhere: { commutation: reduced(60, 30, 60) },
      saved: { commutation: reduced(30, 60) },
    },
  ],
  [
    'counts a reduction once that both have added',
    {
      here: { commutation: reduced(60, 30, '30') },
      elsewhere: { commutation: reduced(60, 30, 30, 5) },
      saved: { commutation: reduced(60, 30, 30, 5) },
    },
  ],
  [
    'loses no word that either has typed',
    {
      here: { title: '接明明', massage: '带上外套' },
      elsewhere: { title: '明明出来', massage: '买车票' },
      saved: { title: '接明明', massage: '带上外套\n明明出来\n买车票' },
      hasBoth: true,
    },
  ],
  [
    'joins two texts as long as the service takes them',
    {
      here: { massage: '😀'.repeat(500) },
      elsewhere: { massage: '你'.repeat(499) },
      saved: { massage: `${'😀'.repeat(500)}\n${'你'.repeat(499)}` },
      hasBoth: true,
    },
  ],
  [
    'keeps the text of this phone where both are too long, and does not call them kept',
    {
      here: { massage: '我'.repeat(500) },
      elsewhere: { massage: '你'.repeat(500) },
      saved: { massage: '我'.repeat(500) },
    },
  ],
  [
    'mixes no date of one phone with the calendar of the other',
    {
      here: { targetTime: '2027-10-20' },
      elsewhere: { targetTime: '2027-10-08', isSolar: '0' },
      saved: { targetTime: '2027-10-20', isSolar: '1' },
    },
  ],
  [
    'takes no change of its own that got no answer for another phone’s',
    {
      here: { title: '接他', massage: '等你' },
      sent: { title: '接明明', massage: '带上外套' },
      elsewhere: { title: '接明明', massage: '带上外套' },
      saved: { title: '接他', massage: '等你' },
    },
  ],
  [
    'repeats no text that has arrived with the other phone’s',
    {
      here: { massage: '带上外套' },
      sent: { massage: '带上外套' },
      elsewhere: { massage: '带上外套\n买车票' },
      saved: { massage: '带上外套\n买车票' },
      hasBoth: true,
    },
  ],
])('%s', (_, { here, elsewhere, sent, saved, hasBoth = false }) => {
  const known = sent ? [read, { ...read, ...sent }] : [read]
  const merge = mergeChanges('day', {
    now: { ...read, ...elsewhere },
    changed: { ...read, ...here },
    known,
  })
  expect(merge).toEqual({ merged: { ...read, ...saved }, hasBoth })
})

it('keeps a place that the other phone has typed in the content of a note', () => {
  const note = { title: '开会', site: '', content: '' } as NotePadEntry
  const now = { ...note, site: '东门' }
  const { merged } = mergeChanges('note', { now, changed: { ...note, site: '西门' }, known: [note] })
  expect(merged).toMatchObject({ site: '西门', content: '东门' })
})
