import { type Sending, type SendingOutcome, type Sent, sendOnce } from '@/core/sending'
import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import type { PhoneEvent } from './event'
import { followChange } from './inStep'
import { type KindName, recordKinds } from './kinds'
import { assignEvent, deleteEvent, deleteEventsOf, writeEvent } from './ownEvents'
import { type EventId, namingEvent } from './phoneCalendar'

interface NewRecord<Wish, Made, Noted extends object> extends Sending<Wish, Made, Noted> {
  kind: KindName
  eventOf(wish: Wish): PhoneEvent
  send(record: Wish & EventId): Promise<Made | undefined>
}

/**
 * `sendOnce` for a new record. The phone's event is written right before the sending, which names it, and goes when the
 * record is not made.
 */
export function sendWithEvent<
  Wish extends object,
  Made extends { id?: string },
  Noted extends object = object,
>({ kind, eventOf, send, forget, ...others }: NewRecord<Wish, Made, Noted>) {
  const keptEvent = () => keptForFamily<string>(`${others.name}.event`)

  async function drop(kept = keptEvent()) {
    const written = kept.read()
    kept.remove()
    if (written) await deleteEvent(written)
  }

  /** The reply names no record, and on another phone the same number may soon stand for another event. */
  async function assign(written: string, sent: Sent<Wish & Noted>, made: Made) {
    const id = made.id ?? (await others.find(sent))[0]?.id
    if (id) assignEvent(written, id)
  }

  const sending = sendOnce<Wish, Made, Noted>({
    ...others,
    async send(wish) {
      const kept = keptEvent()
      const written = await writeEvent(kind, eventOf(wish))
      kept.write(written)
      return send({ ...wish, ...namingEvent(written) }).catch(async (failure) => {
        if (isRefusal(failure)) await drop(kept)
        throw failure
      })
    },
    forget(sent, made) {
      const written = keptEvent().read()
      keptEvent().remove()
      if (written) assign(written, sent, made).catch(() => {})
      // It has turned up after its event was dropped.
      if (sent.isLost && made.id) void followChange(kind, made.id)
      forget?.(sent, made)
    },
  })

  async function settled(course: Promise<SendingOutcome<Wish, Made> | undefined>) {
    const outcome = await course
    if (outcome?.is === 'lost') await drop()
    return outcome
  }

  /** One that was taken for lost has been made after all, beside the one that was sent again. */
  async function withdraw({ id }: Made) {
    if (!id) return
    await recordKinds[kind].remove(id)
    await deleteEventsOf(kind, id)
  }

  return {
    ...sending,
    withdraw,
    submit: (...wish: Parameters<typeof sending.submit>) => settled(sending.submit(...wish)),
    findOut: () => settled(sending.findOut()),
  }
}
