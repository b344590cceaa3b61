import { type Failure, isRefusal, isRefusedByCode, longestDelay, serverNow, unclearWords } from '../server'
import { keptForFamily } from '../store'
import { pause } from '../use/timers'
import { inTime, lookAhead, search } from './search'
import { endOf, isForgotten, leeway, lostSince, newerThan, type Sent, withEarlier } from './sent'

/** A request that costs money or takes a place, so that it must not be carried out twice. */
export interface Sending<Wish, Made, Noted extends object = object> {
  /** Under this name the phone keeps what has not been answered. */
  name: string
  /** Fails with a refusal; answers nothing when the reply leaves open what happened. */
  send(wish: Wish): Promise<Made | undefined>
  /**
   * What `find` compares with, asked right before each sending and kept with the wish: what a page shows may have
   * changed elsewhere since.
   */
  noteBefore?(wish: Wish): Promise<Noted>
  /** The records on the server that this sending may have made. It fails with `cannotTell` when they prove nothing. */
  find(sent: Sent<Wish & Noted>): Promise<Made[]>
  /** Tells two records apart; only with it is an extra one noticed. A reply may say yes and name no record. */
  idOf?(made: Made): string | undefined
  /**
   * The same wish may rightly be made twice within moments, and its records then look alike. Those that `find` lists,
   * the newest first, right before such a second sending are not taken for its own.
   */
  mayRecur?: boolean
  /**
   * For what people would rather have twice than not at all. It does not wait long for `noteBefore`, and when nobody can
   * tell whether it was made, they decide whether to send another.
   */
  mayBeRepeated?: boolean
  /** Whom it is for: nobody is asked about it before one for somebody else. */
  personOf?(wish: Wish): string
  /** A record that was cancelled or refused. What was taken for lost may have become one, and can be sent anew. */
  isOver?(made: Made): boolean
  /** It is made: what the phone has kept for it goes, wherever people are by then. */
  forget?(sent: Sent<Wish & Noted>, made: Made): void
}

export const cannotTell = new Error('Only people can find out whether it was made')

export type SendingOutcome<Wish, Made> =
  | {
      /** `sent` may be an earlier wish that has turned up; the new one was then not carried out. */
      is: 'made'
      made: Made
      sent: Sent<Wish>
      wasAnswered: boolean
      /** False when another search has come to its end first. */
      isNews: boolean
      /** What a sending before it made after all, although it was taken for lost. */
      extra: Promise<{ made: Made; sent: Sent<Wish> } | undefined>
    }
  | { is: 'refused'; failure: unknown }
  /** `words`: what the reply has said, if one came. */
  | { is: 'lost'; isNews: boolean; words?: Failure }
  /** It may have been made; `submit` with `isRepeated` sends another all the same. */
  | { is: 'untold'; sent: Sent<Wish>; isNews: boolean }
  /** Nothing more is sent until it is known. */
  | { is: 'unclear'; failure?: unknown }

const clockStep = 2000
/** People read what they confirm, and what was noted as they began still holds. */
const reading = 5 * 60_000

interface Course {
  /** The reply has not told, and the records are asked. */
  onSearch?: () => void
  /** Asked right before the sending, which an earlier one may have held up. */
  isWanted?: () => boolean
  onSend?: () => void
  /** People have been asked, and want another beside one that is untold. */
  isRepeated?: boolean
}

/**
 * Remembers what was sent, looks it up when no answer comes, and sends nothing else until that is clear. An outcome is
 * missing when there is none to tell: nothing was open, nothing was sent, or the family has signed out meanwhile.
 */
export function sendOnce<Wish extends object, Made, Noted extends object = object>({
  name,
  send,
  noteBefore,
  find: findNoted,
  idOf,
  mayRecur,
  mayBeRepeated,
  personOf,
  isOver,
  forget,
}: Sending<Wish, Made, Noted>) {
  type Outcome = SendingOutcome<Wish, Made> | undefined
  type Note = ReturnType<typeof ownNote>
  /** Of the last sending that is not known to be made, however long ago that was. */
  const ownNote = () => keptForFamily<Sent<Wish>>(name)
  /** By their times, the requests of this run that have neither been answered nor failed. */
  const onTheirWay = new Set<number>()
  /** How many requests this run has sent. */
  let sendings = 0

  /** On the phone's own clock. The last run of the app may have made one right before this one began. */
  let lastMadeAt = Date.now()

  /** `submit` has added the note to whatever was sent. */
  const find = (sent: Sent<Wish>) => findNoted(sent as Sent<Wish & Noted>)
  const isForSame = (one: Wish, other: Wish) => personOf?.(one) === personOf?.(other)

  async function recordsOf(note: Note, sent: Sent<Wish>) {
    const records = note.isOwn() ? await find(sent) : []
    const own = sent.alike ? records.slice(0, -sent.alike) : records
    return sent.isLost && isOver ? own.filter((one) => !isOver(one)) : own
  }
  const look = async (note: Note, sent: Sent<Wish>): Promise<Made | undefined> =>
    (await recordsOf(note, sent))[0]

  let prepared: { wish: string; note: Note; at: number; noted: Promise<Noted> } | undefined

  /** As people are asked to confirm a wish: what is noted before its sending is then there when they do. */
  function prepare(wish: Wish) {
    if (!noteBefore) return
    prepared = { wish: JSON.stringify(wish), note: ownNote(), at: Date.now(), noted: noteBefore(wish) }
    // It is asked for anew when it is needed.
    prepared.noted.catch(() => {})
  }

  /** Only once, since the sending after it may make what it does not know. */
  async function notedFor(wish: Wish) {
    const known = prepared
    prepared = undefined
    const holds =
      known?.wish === JSON.stringify(wish) && known.note.isOwn() && Date.now() - known.at < reading
    return holds ? known.noted.catch(() => noteBefore?.(wish)) : noteBefore?.(wish)
  }

  const isKept = (note: Note, sent: Sent<Wish>) => note.read()?.at === sent.at

  async function extraOf(note: Note, sent: Sent<Wish>, known: { own: Made }) {
    if (!idOf) return undefined
    for (const earlier of withEarlier(sent.repeats)) {
      const records = await recordsOf(note, earlier)
      // Both wishes may look the same: the record that is there first is its own, and only a later one is extra.
      if (idOf(known.own) === undefined && records.length) known.own = (await look(note, sent)) ?? known.own
      const extra = records.find((one) => note.isOwn() && idOf(one) !== idOf(known.own))
      if (extra !== undefined) return { made: extra, sent: earlier }
    }
    return undefined
  }

  function made(note: Note, sent: Sent<Wish>, made: Made, wasAnswered = false): Outcome {
    if (!note.isOwn()) return undefined
    lastMadeAt = Date.now()
    const last = note.read()
    const isNews = withEarlier(last).some(({ at }) => at === sent.at)
    if (isNews) {
      note.write(newerThan(sent, last))
      forget?.(sent as Sent<Wish & Noted>, made)
    }
    const count = sendings
    /** What turns up once another one has gone out may be that one's. */
    const alone: Note = { ...note, isOwn: () => note.isOwn() && sendings === count }
    // A look that fails does not end this search: it is the bad line that has led here.
    const known = { own: made }
    const lookForExtra = () => extraOf(alone, sent, known).catch(() => undefined)
    // Without an answer the record may be an earlier one's, and its own still to come.
    const open = withEarlier(wasAnswered ? sent.repeats : sent)
    const until = Math.max(serverNow() + longestDelay, ...open.map(endOf))
    const extra = isNews && sent.repeats ? search(lookForExtra, until) : Promise.resolve(undefined)
    return { is: 'made', made, sent, wasAnswered, isNews, extra }
  }

  function untold(note: Note, sent: Sent<Wish>): Outcome {
    const isNews = isKept(note, sent) && !note.read()?.untoldAt
    if (isNews) note.write({ ...sent, untoldAt: serverNow() })
    return { is: 'untold', sent, isNews }
  }

  /** Looks for what is neither known to be made nor to be lost. */
  async function trace(note: Note, sent: Sent<Wish>): Promise<Outcome> {
    const isOnItsWay = onTheirWay.has(sent.at)
    // One that nobody has seen fail keeps people no longer from what they may repeat.
    const until = mayBeRepeated && !sent.failedAt ? sent.at + longestDelay : endOf(sent)
    const lookInTime = () => (mayBeRepeated ? inTime(look(note, sent), longestDelay) : look(note, sent))
    try {
      const found = isOnItsWay ? await lookInTime() : await search(lookInTime, until)
      if (found !== undefined) return made(note, sent, found)
    } catch (failure) {
      if (!note.isOwn()) return undefined
      const isRefused = isRefusal(failure)
      // A reply may have put the clock back a little meanwhile.
      const hasEnded = serverNow() >= until - clockStep
      // A list that is down keeps nobody for longer from what they may repeat.
      const mayEnd = mayBeRepeated ? isRefused || hasEnded : isRefused && hasEnded
      const isUntold = !isOnItsWay && (failure === cannotTell || mayEnd)
      return isUntold ? untold(note, sent) : { is: 'unclear', failure }
    }
    if (!note.isOwn()) return undefined
    if (isOnItsWay) return { is: 'unclear' }
    if (serverNow() < endOf(sent)) return untold(note, sent)
    const isNews = isKept(note, sent) && !note.read()?.isLost
    if (isNews) note.write({ ...sent, isLost: true })
    return { is: 'lost', isNews }
  }

  /**
   * Before a wish, and when it is refused: looks once for every earlier one that people have gone on without. Nobody waits
   * long for that.
   */
  async function lookBack(note: Note, wish: Wish, last?: Sent<Wish>): Promise<Outcome> {
    const glance = (sent: Sent<Wish>) =>
      inTime(look(note, sent)).then(
        (found) => ({ sent, found, isOpen: !sent.isLost && serverNow() < endOf(sent) }),
        // Some services refuse a list while it is empty.
        (failure) => ({ sent, found: undefined, isOpen: !isRefusal(failure) || isRefusedByCode(failure) }),
      )
    const seen = await Promise.all(withEarlier(last).map(glance))
    if (!note.isOwn()) return undefined
    // The replies have corrected the clock.
    const recent = seen.filter(({ sent }) => !isForgotten(sent))
    for (const { sent, found } of recent) if (found !== undefined) return made(note, sent, found)
    const open = recent.filter(({ isOpen }) => isOpen).map(({ sent }) => sent)
    const sent = open.find((one) => isForSame(one, wish)) ?? open[0]
    return sent ? { is: 'untold', sent, isNews: false } : { is: 'lost', isNews: false }
  }

  async function dispatch(note: Note, sent: Sent<Wish>, wish: Wish, course: Course): Promise<Outcome> {
    course.onSend?.()
    note.write(sent)
    onTheirWay.add(sent.at)
    sendings++
    const reply = send(wish).then(
      (answer) => ({ answer }),
      (failure) => ({ failure }),
    )
    const ahead = lookAhead(reply, () => look(note, sent)).then((found) => ({ found }))
    const first = await Promise.race([reply, ahead])
    onTheirWay.delete(sent.at)
    if ('found' in first) return made(note, sent, first.found)
    if ('answer' in first && first.answer !== undefined) return made(note, sent, first.answer, true)
    const failed = { ...sent, failedAt: serverNow() }
    if ('failure' in first && isRefusal(first.failure)) return refused(note, failed, first.failure)
    course.onSearch?.()
    // A reload breaks off what is on its way, which is no failure, and gets no further than here.
    await pause(0)
    if (isKept(note, sent)) note.write(failed)
    const outcome = await trace(note, failed)
    if (outcome?.is !== 'lost' || !('failure' in first)) return outcome
    return { ...outcome, words: unclearWords(first.failure) }
  }

  /** By `code` alone it may be carried out all the same. A repeated one may be refused just because the first has arrived. */
  async function refused(note: Note, sent: Sent<Wish>, failure: unknown): Promise<Outcome> {
    if (!note.isOwn()) return undefined
    const left = isRefusedByCode(failure) ? { ...sent, isLost: true, isRefused: true } : sent.repeats
    if (isKept(note, sent)) note.write(left)
    const outcome = await lookBack(note, sent, left)
    return !outcome || outcome.is === 'made' ? outcome : { is: 'refused', failure }
  }

  function lastSent(note: Note) {
    const sent = note.read()
    return sent && isForgotten(sent) ? undefined : sent
  }

  /** What can be repeated goes out without it: a later answer may hold the new record. */
  const notedInTime = (noted?: Promise<Noted | undefined>) =>
    noted && mayBeRepeated ? inTime(noted).catch(() => ({})) : noted

  async function submit(wish: Wish, course: Course = {}): Promise<Outcome> {
    const note = ownNote()
    let earlier = lastSent(note)
    /** Another window has sent one meanwhile. */
    const isOvertaken = () => ![undefined, earlier?.at].includes(lastSent(note)?.at)
    const isOpen = Boolean(unclear())
    // Beside the look for earlier ones, so that nobody waits for both.
    const noted = isOpen ? undefined : notedInTime(earlier ? noteBefore?.(wish) : notedFor(wish))
    noted?.catch(() => {})
    if (earlier) {
      course.onSearch?.()
      const outcome = await (isOpen ? trace(note, earlier) : lookBack(note, wish, earlier))
      const mayGoOn =
        outcome?.is === 'lost' ||
        (outcome?.is === 'untold' && (course.isRepeated || !isForSame(outcome.sent, wish)))
      if (!mayGoOn) return outcome
      if (course.isWanted?.() === false) return undefined
      if (isOvertaken()) return submit(wish, course)
      if (outcome?.is === 'lost') earlier = { ...earlier, wasMissing: true }
    }
    const sent: Sent<Wish> = { ...wish, at: serverNow(), repeats: earlier && lostSince(earlier) }
    const mayHaveTwin = mayRecur && Date.now() - lastMadeAt < 4 * leeway
    if (noteBefore || mayHaveTwin) {
      try {
        Object.assign(sent, await (noted ?? notedInTime(noteBefore?.(wish))))
      } catch (failure) {
        return { is: isRefusal(failure) ? 'refused' : 'unclear', failure }
      }
      // Nobody is kept from sending by a list that is down, or is refused while it is empty.
      if (mayHaveTwin) sent.alike = (await inTime(find(sent)).catch(() => [])).length
      if (!note.isOwn() || course.isWanted?.() === false) return undefined
      if (isOvertaken()) return submit(wish, course)
    }
    return dispatch(note, sent, wish, course)
  }

  /** What was sent and is neither known to be made nor to be lost. */
  function unclear() {
    const sent = ownNote().read()
    return sent?.isLost || sent?.untoldAt ? undefined : sent
  }

  /** What was sent and is not known to be made. Even what people were told to be lost may still arrive. */
  const outstanding = () => lastSent(ownNote())

  async function findOut(): Promise<Outcome> {
    const sent = unclear()
    return sent && trace(ownNote(), sent)
  }

  return { prepare, submit, findOut, unclear, outstanding, ownNote }
}

export type SendOnce<Wish extends object, Made> = ReturnType<typeof sendOnce<Wish, Made>>
