import { isRefusal, isRefusedByCode, longestDelay, serverNow, unclearWords } from '../server'
import { keptForFamily } from '../store'
import { pause } from '../use/timers'
import { mayMeanEmpty, orEmpty } from './lists'
import { noting } from './noting'
import { patience } from './patience'
import { inTime, lookAhead, type Settled, search, settled } from './search'
import { cannotTell, type Sending, type SendingOutcome } from './sending'
import { asRepeated, endOf, inOne, isForgotten, isUnclear, remembered, type Sent, withEarlier } from './sent'

const isJustNow = (time = 0) => Math.abs(Date.now() - time) < 2 * 60_000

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
 *
 * `submit` is the whole course, and its steps follow in their order.
 */
export function sendOnce<Wish extends object, Made, Noted extends object = object>(
  sending: Sending<Wish, Made, Noted>,
) {
  type Outcome = SendingOutcome<Wish, Made> | undefined
  type Slot = ReturnType<typeof ownSlot>

  // What `noteBefore` answers is added to whatever is sent.
  const { name, send, noteBefore, find, idOf, mayRecur, personOf, isOver, forget } = sending as Sending<
    Wish,
    Made
  >
  const { prepare, noteFor } = noting(sending)
  const { lookOnce, searchFor, mustWait } = patience(sending)

  /** By their times, the requests of this run that have neither been answered nor failed. */
  const onTheirWay = new Set<number>()
  /** How many requests this run has sent. */
  let sendings = 0
  /** On the phone's own clock. */
  const begunAt = Date.now()
  /** The last run of the app may have made one right before this one began. */
  const lastMade = () => keptForFamily<number>(`${name}.madeAt`)
  const hasJustMade = () => isJustNow(lastMade().read())

  /** For the last sending that is not known to be made, however long ago that was. */
  const ownSlot = () => keptForFamily<Sent<Wish>>(name)

  /** What was sent and is not known to be made. Even what people were told to be lost may still arrive. */
  const outstanding = (slot = ownSlot()) => remembered(slot.read())

  /** What was sent and is neither known to be made nor to be lost. */
  function unclear() {
    const sent = outstanding()
    return sent && isUnclear(sent) ? sent : undefined
  }

  async function submit(wish: Wish, course: Course = {}): Promise<Outcome> {
    const slot = ownSlot()
    const last = outstanding(slot)
    const isUnwanted = () => !slot.isOwn() || course.isWanted?.() === false
    /** Another window has sent one meanwhile. */
    function isOvertaken() {
      const latest = outstanding(slot)
      return latest !== undefined && latest.at !== last?.at
    }

    const isOpen = last && isUnclear(last)
    // Beside the look for lost ones, so that nobody waits for both. The search for an unclear one takes longer.
    const noted = isOpen ? undefined : noteFor(wish, { isFirst: !last })
    let repeats: Sent<Wish> | undefined
    if (last) {
      course.onSearch?.()
      const earlier = await (isOpen ? trace(slot, last) : lookBack(slot, wish, last))
      if (!earlier || !mayFollow(earlier, wish, course)) return earlier
      if (isUnwanted()) return undefined
      if (isOvertaken()) return submit(wish, course)
      repeats = asRepeated(last)
      // It has just been looked for.
      if (repeats && earlier.is === 'lost') repeats.lost = 'missing'
    }

    const sent: Sent<Wish> = { ...wish, at: serverNow(), repeats }
    // Some records name no more than the minute, and those of equal wishes may then look alike.
    const mayHaveTwin = mayRecur && (hasJustMade() || isJustNow(begunAt))
    // Without either it is sent within the tap itself, so that a second tap already finds it.
    if (noteBefore || mayHaveTwin) {
      const { answer: before, failure } = await (noted ?? noteFor(wish))
      if (failure) return { is: isRefusal(failure) ? 'refused' : 'unclear', failure }
      Object.assign(sent, before)
      if (mayHaveTwin) sent.alike = await countAlike(sent)
      if (isUnwanted()) return undefined
      if (isOvertaken()) return submit(wish, course)
    }
    return dispatch(slot, sent, wish, course)
  }

  /**
   * Nobody is kept from sending by a list that is down, or is refused while it is empty. Down, it is taken to hide a twin
   * only where one has just been made: hardly anybody has another, and a lost reply must not leave them without an answer.
   */
  function countAlike(sent: Sent<Wish>) {
    const list = () => find(sent).catch(orEmpty)
    // One that has failed once is not down yet, and a relative may have just made the same.
    const listed = list().catch(() => pause(1000).then(list))
    return inTime(listed).then(
      ({ length }) => length,
      () => (hasJustMade() ? null : 0),
    )
  }

  /** Whether a wish goes out after what has come of an earlier one. */
  const mayFollow = (earlier: SendingOutcome<Wish, Made>, wish: Wish, { isRepeated }: Course) =>
    earlier.is === 'lost' || (earlier.is === 'untold' && (isRepeated || !isForSame(earlier.sent, wish)))

  const isForSame = (one: Wish, other: Wish) => personOf?.(one) === personOf?.(other)

  /**
   * Before a wish, and when it is refused: looks once for every earlier one that people have gone on without. Nobody waits
   * long for that.
   */
  async function lookBack(slot: Slot, wish: Wish, last?: Sent<Wish>): Promise<Outcome> {
    const seen = await Promise.all(withEarlier(last).map((sent) => glance(slot, sent)))
    if (!slot.isOwn()) return undefined
    // The replies have corrected the clock.
    const recent = seen.filter(({ sent }) => !isForgotten(sent))
    for (const { sent, found } of recent) if (found !== undefined) return endAsMade(slot, sent, found)
    const untold = recent.filter(({ isUntold }) => isUntold).map(({ sent }) => sent)
    const sent = untold.find((one) => isForSame(one, wish)) ?? untold[0]
    return sent ? { is: 'untold', sent, isNews: false } : { is: 'lost', isNews: false }
  }

  async function glance(slot: Slot, sent: Sent<Wish>) {
    const { answer: found, failure } = await settled(inTime(look(slot, sent)))
    const isUntold = failure ? !mayMeanEmpty(failure) : !sent.lost && serverNow() < endOf(sent)
    return { sent, found, isUntold }
  }

  async function dispatch(slot: Slot, sent: Sent<Wish>, wish: Wish, course: Course): Promise<Outcome> {
    course.onSend?.()
    slot.write(sent)
    onTheirWay.add(sent.at)
    sendings++
    const reply = settled(send(wish))
    const ahead = lookAhead(reply, () => look(slot, sent)).then((found) => ({ found }))
    type News = Settled<Made | undefined> & { found?: Made }
    const { found, answer, failure }: News = await Promise.race([reply, ahead])
    onTheirWay.delete(sent.at)
    if (found !== undefined) return endAsMade(slot, sent, found)
    if (answer !== undefined) return endAsMade(slot, sent, answer, true)

    const failed = { ...sent, failedAt: serverNow() }
    if (isRefusal(failure)) return endAsRefused(slot, failed, failure)
    course.onSearch?.()
    // A reload breaks off what is on its way, which is no failure, and gets no further than here.
    await pause(0)
    if (isKept(slot, sent)) slot.write(failed)
    const outcome = await trace(slot, failed)
    return outcome?.is === 'lost' ? { ...outcome, words: unclearWords(failure) } : outcome
  }

  /** Looks for what is neither known to be made nor to be lost. */
  async function trace(slot: Slot, sent: Sent<Wish>): Promise<Outcome> {
    // Once is enough for what is still on its way: whoever has sent it goes on looking.
    const isOnItsWay = onTheirWay.has(sent.at)
    const { answer: found, failure } = await (isOnItsWay ? lookOnce : searchFor)(sent, () => look(slot, sent))
    if (!slot.isOwn()) return undefined
    if (found !== undefined) return endAsMade(slot, sent, found)
    if (isOnItsWay || (failure && mustWait(sent, failure))) return { is: 'unclear', failure }
    // After a restart, what people may repeat is searched for only briefly, and may still come.
    return failure || serverNow() < endOf(sent) ? endAsUntold(slot, sent) : endAsLost(slot, sent)
  }

  async function findOut(): Promise<Outcome> {
    const sent = unclear()
    return sent && trace(ownSlot(), sent)
  }

  /** The newest record that it may have made. Nobody asks for a family that has signed out. */
  const look = async (slot: Slot, sent: Sent<Wish>): Promise<Made | undefined> =>
    slot.isOwn() ? (await recordsOf(sent))[0] : undefined

  /** All that it may have made, the newest first. */
  async function recordsOf(sent: Sent<Wish>) {
    const records = await find(sent)
    // They may all be an earlier wish's.
    if (sent.alike === null && records.length) throw cannotTell
    const own = sent.alike ? records.slice(0, -sent.alike) : records
    return sent.lost && isOver ? own.filter((one) => !isOver(one)) : own
  }

  /** Otherwise another search has come to its end first, or another window has sent one since. */
  const isKept = (slot: Slot, sent: Sent<Wish>) => slot.read()?.at === sent.at

  async function endAsRefused(slot: Slot, sent: Sent<Wish>, failure: unknown): Promise<Outcome> {
    if (!slot.isOwn()) return undefined
    // By `code` alone it may be carried out all the same.
    const left = isRefusedByCode(failure) ? { ...sent, lost: 'refused' as const } : sent.repeats
    if (isKept(slot, sent)) slot.write(left)
    // A repeated one may be refused just because the first has arrived.
    const outcome = await lookBack(slot, sent, left)
    return !outcome || outcome.is === 'made' ? outcome : { is: 'refused', failure }
  }

  function endAsUntold(slot: Slot, sent: Sent<Wish>): Outcome {
    const isNews = isKept(slot, sent) && !slot.read()?.untoldAt
    if (isNews) slot.write({ ...sent, untoldAt: serverNow() })
    return { is: 'untold', sent, isNews }
  }

  function endAsLost(slot: Slot, sent: Sent<Wish>): Outcome {
    const isNews = isKept(slot, sent) && !slot.read()?.lost
    if (isNews) slot.write({ ...sent, lost: 'unanswered' })
    return { is: 'lost', isNews }
  }

  function endAsMade(slot: Slot, sent: Sent<Wish>, made: Made, wasAnswered = false): Outcome {
    if (!slot.isOwn()) return undefined
    if (mayRecur) lastMade().write(Date.now())
    const kept = withEarlier(slot.read())
    const place = kept.findIndex(({ at }) => at === sent.at)
    const isNews = place >= 0
    if (isNews) {
      // What was sent after it stays. Those before it are looked for as extra ones.
      slot.write(inOne(kept.slice(0, place)))
      forget?.(sent, made)
    }
    const extra = isNews ? searchForExtra(slot, sent, made, wasAnswered) : Promise.resolve(undefined)
    return { is: 'made', made, sent, wasAnswered, isNews, extra }
  }

  /** What a sending before it has made after all, although it was taken for lost. */
  async function searchForExtra(slot: Slot, sent: Sent<Wish>, made: Made, wasAnswered: boolean) {
    if (!idOf || !sent.repeats) return undefined
    const count = sendings
    /** What turns up once another one has gone out may be that one's. */
    const isLast = () => slot.isOwn() && sendings === count
    const recordsIfLast = async (one: Sent<Wish>) => (isLast() ? recordsOf(one) : [])
    let own = made

    const lookForExtra = async () => {
      for (const earlier of withEarlier(sent.repeats)) {
        const records = await recordsIfLast(earlier)
        // Both wishes may look the same: the record that is there first is its own, and only a later one is extra.
        if (idOf(own) === undefined && records.length) own = (await recordsIfLast(sent))[0] ?? own
        const extra = records.find((one) => idOf(one) !== idOf(own))
        if (extra !== undefined) return isLast() ? { made: extra, sent: earlier } : undefined
      }
      return undefined
    }

    // Without an answer the record may be an earlier one's, and its own still to come.
    const open = withEarlier(wasAnswered ? sent.repeats : sent)
    const until = Math.max(serverNow() + longestDelay, ...open.map(endOf))
    // A look that fails does not end this search: it is the bad line that has led here.
    return search(() => lookForExtra().catch(() => undefined), until)
  }

  return { prepare, submit, findOut, unclear, outstanding, ownSlot }
}

export type SendOnce<Wish extends object, Made> = ReturnType<typeof sendOnce<Wish, Made>>
