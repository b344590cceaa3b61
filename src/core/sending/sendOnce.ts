import { isRefusal, isRefusedByCode, readServerTime, serverNow } from '../server'
import { keptForFamily } from '../store'
import { pause } from '../use/timers'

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
  /** The records on the server that this sending may have made. */
  find(sent: Sent<Wish & Noted>): Promise<Made[]>
  /** Tells two records apart; only with it is an extra one noticed. A reply may say yes and name no record. */
  idOf?(made: Made): string | undefined
  /**
   * The same wish may rightly be made twice within moments, and its records then look alike. Those that `find` lists,
   * the newest first, right before such a second sending are not taken for its own.
   */
  mayRecur?: boolean
  /** When even the records are refused, nobody can tell: people then decide whether to send another. */
  mayBeRepeated?: boolean
  /** A record that was cancelled or refused. What was taken for lost may have become one, and can be sent anew. */
  isOver?(made: Made): boolean
  /** It is made: what the phone has kept for it goes, wherever people are by then. */
  forget?(sent: Sent<Wish & Noted>, made: Made): void
}

/** A wish on its way; kept until its outcome is known, so that even an app that is killed can ask later. */
export type Sent<Wish> = Wish & {
  /** Milliseconds on the server's clock. */
  at: number
  failedAt?: number
  /** The family was told that it did not arrive. It still may: a busy server takes its time. */
  isLost?: boolean
  /** The records were refused, and only people can find out whether it was made. */
  isUntold?: boolean
  /** How many records like its own were there before it. */
  alike?: number
  /** The one before it, which was taken for lost. */
  repeats?: Sent<Wish>
}

export type SendingOutcome<Wish, Made> =
  | {
      /** `sent` may be an earlier wish that has turned up; the new one was then not carried out. */
      is: 'made'
      made: Made
      sent: Sent<Wish>
      wasAnswered: boolean
      /** False when another search has come to its end first. */
      isNews: boolean
      /** What the sending before it made after all, although it was taken for lost. */
      extra: Promise<Made | undefined>
    }
  | { is: 'refused'; failure: unknown }
  | { is: 'lost'; isNews: boolean }
  /** It may have been made; `submit` with `isRepeated` sends another all the same. */
  | { is: 'untold'; sent: Sent<Wish>; isNews: boolean }
  /** Nothing more is sent until it is known. */
  | { is: 'unclear'; failure?: unknown }

const second = 1000
/** So long after its failure a request may still be carried out. */
export const settling = 20 * second
const pauses = [2, 3, 5, 5, 5, 5].map((seconds) => seconds * second)
/** After so long without a reply the records are asked, since they often know before the request has timed out. */
const impatience = 10 * second
const longestRequest = 120 * second
/** People read what they confirm, and what was noted as they began still holds. */
const reading = 5 * 60 * second
/** What was lost so long ago will not come any more, and a record like it is another one. */
const forgetting = 30 * 60 * second

/** Looks until it finds. The last look begins when the time is over. */
async function search<Found>(look: () => Promise<Found | undefined>, until: number) {
  for (const length of [...pauses, 0]) {
    const isLast = serverNow() >= until
    const found = await look()
    if (found !== undefined || isLast) return found
    await pause(Math.min(length, until - serverNow()))
  }
  return undefined
}

/** What the server writes may lie so long before what we take for its time. */
const leeway = 30 * second

/** Whether a record was made since the sending. */
export const isSince = ({ at }: { at: number }, time: string | number | undefined) =>
  (typeof time === 'string' ? readServerTime(time) : Number(time)) >= at - leeway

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
  isOver,
  forget,
}: Sending<Wish, Made, Noted>) {
  type Outcome = SendingOutcome<Wish, Made> | undefined
  type Note = ReturnType<typeof keptForFamily<Sent<Wish>>>
  const ownNote = () => keptForFamily<Sent<Wish>>(name)
  /** By their times, the requests of this run that have neither been answered nor failed. */
  const onTheirWay = new Set<number>()

  /** On the phone's own clock. The last run of the app may have made one right before this one began. */
  let lastMadeAt = Date.now()

  /** `submit` has added the note to whatever was sent. */
  const find = (sent: Sent<Wish>) => findNoted(sent as Sent<Wish & Noted>)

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

  async function extraOf(note: Note, sent: Sent<Wish>, made: Made) {
    if (!idOf || !sent.repeats) return undefined
    const earlier = await recordsOf(note, sent.repeats)
    // Both wishes may be the same, and their one record must not be taken for the extra one.
    const own = idOf(made) === undefined && earlier.length ? await look(note, sent) : made
    return earlier.find((one) => note.isOwn() && (own === undefined || idOf(one) !== idOf(own)))
  }

  function made(note: Note, sent: Sent<Wish>, made: Made, wasAnswered = false): Outcome {
    if (!note.isOwn()) return undefined
    lastMadeAt = Date.now()
    const isNews = isKept(note, sent)
    if (isNews) {
      note.remove()
      forget?.(sent as Sent<Wish & Noted>, made)
    }
    // A look that fails does not end this search: it is the bad line that has led here.
    const lookForExtra = () => extraOf(note, sent, made).catch(() => undefined)
    const extra =
      isNews && sent.repeats ? search(lookForExtra, serverNow() + settling) : Promise.resolve(undefined)
    return { is: 'made', made, sent, wasAnswered, isNews, extra }
  }

  async function trace(note: Note, sent: Sent<Wish>): Promise<Outcome> {
    const isOnItsWay = onTheirWay.has(sent.at)
    // After a restart nobody has seen it fail.
    const failedAt = sent.failedAt ?? Math.min(serverNow(), sent.at + longestRequest)
    if (!isOnItsWay && isKept(note, sent)) note.write({ ...sent, failedAt })
    try {
      const found = await search(() => look(note, sent), isOnItsWay || sent.isLost ? 0 : failedAt + settling)
      if (found !== undefined) return made(note, sent, found)
    } catch (failure) {
      if (!note.isOwn()) return undefined
      if (!mayBeRepeated || isOnItsWay || !isRefusal(failure)) return { is: 'unclear', failure }
      const isNews = isKept(note, sent) && !note.read()?.isUntold
      if (isNews) note.write({ ...sent, failedAt, isUntold: true })
      return { is: 'untold', sent, isNews }
    }
    if (!note.isOwn()) return undefined
    if (isOnItsWay) return { is: 'unclear' }
    const isNews = isKept(note, sent) && !note.read()?.isLost
    if (isNews) note.write({ ...sent, failedAt, isLost: true })
    return { is: 'lost', isNews }
  }

  /** Records that are refused, too, tell of nothing. */
  const lookOnce = (note: Note, sent: Sent<Wish>) =>
    look(note, sent).then(
      (found) => found ?? ('nothing' as const),
      (failure) => (isRefusal(failure) ? ('nothing' as const) : ('no answer' as const)),
    )

  /** Never ends unless it finds the record before the reply has come. */
  const lookAhead = (note: Note, sent: Sent<Wish>) =>
    new Promise<{ found: Made }>((tell) => {
      async function again() {
        if (!onTheirWay.has(sent.at)) return
        const found = await look(note, sent).catch(() => undefined)
        if (found !== undefined) tell({ found })
        else setTimeout(again, impatience)
      }
      setTimeout(again, impatience)
    })

  async function dispatch(note: Note, sent: Sent<Wish>, wish: Wish, course: Course): Promise<Outcome> {
    course.onSend?.()
    note.write(sent)
    onTheirWay.add(sent.at)
    const reply = send(wish).then(
      (answer) => ({ answer }),
      (failure) => ({ failure }),
    )
    const first = await Promise.race([reply, lookAhead(note, sent)])
    onTheirWay.delete(sent.at)
    if ('found' in first) return made(note, sent, first.found)
    if ('answer' in first && first.answer !== undefined) return made(note, sent, first.answer, true)
    const refusal = 'failure' in first && isRefusal(first.failure) && first
    if (refusal) {
      const found = isRefusedByCode(refusal.failure) ? await lookOnce(note, sent) : 'nothing'
      if (found === 'nothing') return refused(note, sent, refusal.failure)
      if (found !== 'no answer') return made(note, sent, found)
    }
    course.onSearch?.()
    const outcome = await trace(note, { ...sent, failedAt: serverNow() })
    const isNotFound = outcome?.is === 'lost' || outcome?.is === 'untold'
    return refusal && isNotFound ? refused(note, sent, refusal.failure) : outcome
  }

  /** A repeated sending may be refused just because the first one has arrived. */
  async function refused(note: Note, sent: Sent<Wish>, failure: unknown): Promise<Outcome> {
    if (!note.isOwn()) return undefined
    if (isKept(note, sent)) note.write(sent.repeats)
    const earlier = sent.repeats && (await trace(note, sent.repeats))
    return earlier?.is === 'made' ? earlier : { is: 'refused', failure }
  }

  function lastSent(note: Note) {
    const sent = note.read()
    return sent?.isLost && serverNow() - sent.at > forgetting ? undefined : sent
  }

  async function submit(wish: Wish, course: Course = {}): Promise<Outcome> {
    const note = ownNote()
    const earlier = lastSent(note)
    /** Another window has sent one meanwhile. */
    const isOvertaken = () => ![undefined, earlier?.at].includes(lastSent(note)?.at)
    if (earlier) {
      course.onSearch?.()
      const outcome = await trace(note, earlier)
      if (outcome?.is !== 'lost' && !(outcome?.is === 'untold' && course.isRepeated)) return outcome
      if (course.isWanted?.() === false) return undefined
      if (isOvertaken()) return submit(wish, course)
    }
    const repeats = earlier && { ...earlier, isLost: true, repeats: undefined }
    const sent: Sent<Wish> = { ...wish, at: serverNow(), repeats }
    const mayHaveTwin = mayRecur && Date.now() - lastMadeAt < 2 * leeway
    if (noteBefore || mayHaveTwin) {
      try {
        Object.assign(sent, await (earlier ? noteBefore?.(wish) : notedFor(wish)))
        if (mayHaveTwin) sent.alike = (await find(sent)).length
      } catch (failure) {
        return { is: isRefusal(failure) ? 'refused' : 'unclear', failure }
      }
      if (!note.isOwn() || course.isWanted?.() === false) return undefined
      if (isOvertaken()) return submit(wish, course)
    }
    return dispatch(note, sent, wish, course)
  }

  /** What was sent and is neither known to be made nor to be lost. */
  function unclear() {
    const sent = ownNote().read()
    return sent?.isLost || sent?.isUntold ? undefined : sent
  }

  /** What was sent and is not known to be made. Even what people were told to be lost may still arrive. */
  const outstanding = () => lastSent(ownNote())

  async function findOut(): Promise<Outcome> {
    const sent = unclear()
    return sent && trace(ownNote(), sent)
  }

  return { prepare, submit, findOut, unclear, outstanding }
}

export type SendOnce<Wish extends object, Made> = ReturnType<typeof sendOnce<Wish, Made>>
