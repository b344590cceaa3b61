import { state } from './state'

interface Pending {
  id: number
  title: string
  /** Milliseconds on the server's clock. */
  due: number
  /** What can be decided by hand; the first happens by itself when the time has come. */
  choices: Record<string, () => void>
  waits: () => boolean
}

const minute = 60_000
/** When the first day of a test begins, whatever the day is. */
const { TEST_TIME } = process.env
const clock = state('clock', () => ({
  ahead: TEST_TIME ? Date.parse(TEST_TIME) - Date.now() : 0,
  standing: 0,
  stoppedAt: 0,
  lastId: 0,
}))
const pending = state<Pending[]>('pending', () => [])

/** The server's time. Use it for every date, so that tests can move on. */
export const now = () => new Date(clock.standing || (clock.stoppedAt || Date.now()) + clock.ahead)

/** From now on only `advance` moves it. */
export function stopClock() {
  clock.stoppedAt = Date.now()
}

export function advance(minutes: number) {
  clock.ahead += minutes * minute
  settle()
}

/** "2024-03-05 08:07:09", as the services write times: always Chinese time. */
export const timeText = (time = now()) =>
  new Date(time.getTime() + 8 * 60 * minute).toISOString().slice(0, 19).replace('T', ' ')

/** "2024-03-05": today, or some days from now. */
export const dayText = (days = 0) =>
  timeText(new Date(now().getTime() + days * 24 * 60 * minute)).slice(0, 10)

/** Does something as if it were that moment, in milliseconds: for what has become due, and for a demo account's past. */
export function asAt(moment: number, job: () => unknown) {
  clock.standing = moment
  try {
    job()
  } finally {
    clock.standing = 0
  }
}

/** Does something after a while, or at a click in the panel. */
export function later(minutes: number, title: string, job: () => void, waits = () => true) {
  decision(title, minutes, { 现在: job }, waits)
}

interface Review {
  title: string
  approve: () => void
  refuse: () => void
  /** False once there is nothing left to decide, for example because the family took it back. */
  waits?: () => boolean
  /** Approved by itself after this time. */
  minutes?: number
}

/** Something that the staff of a unit looks at: it is approved after a while, or decided in the panel. */
export function review({ title, approve, refuse, waits = () => true, minutes = 3 }: Review) {
  decision(title, minutes, { 通过: approve, 拒绝: refuse }, waits)
}

/** Something with several ends, each a button in the panel; the first comes by itself after a while. */
export function decision(title: string, minutes: number, choices: Pending['choices'], waits = () => true) {
  pending.push({ id: ++clock.lastId, title, due: now().getTime() + minutes * minute, choices, waits })
}

/** Everything that still waits, the next first. */
export function waiting() {
  return pending.filter((one) => one.waits()).sort((a, b) => a.due - b.due)
}

export function decide(id: number, choice?: string) {
  const index = pending.findIndex((one) => one.id === id)
  const [one] = index < 0 ? [] : pending.splice(index, 1)
  if (!one?.waits()) return false
  const act = choice ? one.choices[choice] : Object.values(one.choices)[0]
  act?.()
  return true
}

/**
 * Carries out what has become due, each at its own time. It runs before every request, which is as good as a timer:
 * nobody can tell when it really happened.
 */
export function settle() {
  for (let next = waiting()[0]; next && next.due <= now().getTime(); next = waiting()[0]) {
    const { id, due } = next
    asAt(due, () => decide(id))
  }
}
