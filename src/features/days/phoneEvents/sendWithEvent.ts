import { newAmong, type SendingOutcome, type Sent, sendOnce, wishOf, withEarlier } from '@/core/sending'
import { keptForFamily } from '@/core/store'
import { awaitCalendar, followChange } from './inStep'
import { findIfAny, type KindName, type RecordKind, recordKinds, sayTheSame } from './kinds'
import { deleteEvent, giveTo, writeEvent } from './ownEvents'
import { type EventId, namingEvent } from './phoneCalendar'

interface Made {
  /** The reply names none. */
  id?: string
}

interface NewRecord<Wish> {
  kind: KindName
  /** Fails with a refusal. */
  send(record: Wish & EventId): Promise<unknown>
  /** The records of the same title. */
  alike(wish: Wish): Promise<Made[]>
}

/**
 * Sends a new record once, or the phone would ring twice. Its event is written right before the sending, which names it,
 * and goes when the record is not made.
 */
export function sendWithEvent<Wish extends object>({ kind, send, alike }: NewRecord<Wish>) {
  const { eventOf, texts, time } = recordKinds[kind] as RecordKind
  const name = `new.${kind}`
  /** The event of the record that is on its way. */
  const keptEvent = () => keptForFamily<string>(`${name}.event`)
  const namesakes = newAmong({ alike, idOf: ({ id }: Made) => id, isEnough: () => true })
  const traces: typeof namesakes = {
    ...namesakes,
    /** The family's other phone may have added one of the same title, and lists do not tell what was written. */
    async find(sent) {
      const found = await namesakes.find(sent)
      const records = await Promise.all(found.map(({ id }) => id && findIfAny(kind, id)))
      return found.filter((_, at) => records[at] && sayTheSame(kind, records[at], sent, [...texts, time]))
    },
  }

  /** Otherwise the last run of the app has sent it, which an iPhone ends when people open their calendar. */
  let isOfThisRun = false

  async function dropEvent() {
    const kept = keptEvent()
    const event = kept.read()
    kept.remove()
    if (event) await deleteEvent(event)
  }

  const idOf = async (sent: Parameters<typeof traces.find>[0], { id }: Made) =>
    id ?? (await traces.find(sent))[0]?.id

  const knowsBefore = (sent?: object) => Boolean(sent && 'before' in sent)

  const sending = sendOnce({
    ...traces,
    name,
    async send(wish: Wish): Promise<Made> {
      isOfThisRun = true
      const kept = keptEvent()
      const event = await writeEvent(kind, eventOf(wish))
      kept.write(event)
      await send({ ...wish, ...namingEvent(event) })
      return {}
    },
    forget(sent, made) {
      // Its event is gone; one that is kept was written for a repetition, which has been refused.
      const wasGivenUp = sent.lost || sent.untoldAt
      if (wasGivenUp) void dropEvent()
      const kept = keptEvent()
      const event = kept.read()
      kept.remove()
      idOf(sent, made)
        .then((id) => {
          if (!id) return undefined
          // Otherwise another one may say the same, and what the record itself names decides.
          if (event && knowsBefore(sent) && !sent.repeats) giveTo(id, event)
          const isDue = event || wasGivenUp || !isOfThisRun
          return isDue ? followChange(kind, id) : awaitCalendar(kind, id)
        })
        .catch(() => {})
    },
  })

  /** A form outlives a restart of the app, and may hold what was sent before. */
  const isSame = (wish: Wish, sent: Wish) => sayTheSame(kind, wish, sent)

  async function settled(course: Promise<SendingOutcome<Wish, Made> | undefined>) {
    const outcome = await course
    if (outcome?.is === 'made')
      void outcome.extra.then((one) => (one?.made.id ? followChange(kind, one.made.id) : undefined))
    else if (outcome && outcome.is !== 'unclear') await dropEvent()
    return outcome
  }

  /** By their times, the lost ones whose words people have had in a form again, and left there. */
  const keptGivenUp = () => keptForFamily<number[]>(`${name}.givenUp`)
  const isGivenUp = ({ at }: Sent<Wish>) => keptGivenUp().read()?.includes(at)
  const allSent = (): Sent<Wish>[] => withEarlier(sending.ownSlot().read())

  /** What did not arrive, however long ago, or may not have, the newest first: nobody needs to enter it again. */
  function lost() {
    // It may be a later version of those before it.
    if (sending.unclear()) return []
    const last = sending.outstanding()
    const mayBeMade = ({ at }: Sent<Wish>) => at === last?.at && last.untoldAt
    return allSent()
      .filter((sent) => (sent.lost || mayBeMade(sent)) && !isGivenUp(sent))
      .map((sent) => {
        const { before, ...wish } = wishOf<Wish & { before?: unknown }>(sent)
        return wish as unknown as Wish
      })
  }

  /** People leave a form that has held these words. Of what may have been made they go to look for it. */
  function giveUp(held: Wish[]) {
    const isHeld = (sent: Sent<Wish>) => held.some((words) => isSame(words, sent))
    const givenUp = allSent().filter((sent) => sent.lost && (isGivenUp(sent) || isHeld(sent)))
    keptGivenUp().write(givenUp.map(({ at }) => at))
  }

  return {
    ...sending,
    lost,
    giveUp,
    isSame,
    submit: (...wish: Parameters<typeof sending.submit>) => settled(sending.submit(...wish)),
    findOut: () => settled(sending.findOut()),
  }
}
