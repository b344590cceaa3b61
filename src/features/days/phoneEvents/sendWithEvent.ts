import { type Sending, type SendingOutcome, sendOnce } from '@/core/sending'
import { isRefusal } from '@/core/server'
import { keptForFamily } from '@/core/store'
import type { PhoneEvent } from './event'
import { type KindName, recordKinds } from './kinds'
import { type EventId, removeEvent, suspendEvent, writeEvent } from './phoneCalendar'
import { renewEvent } from './renewal'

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
  const keptEvent = () => keptForFamily<EventId>(`${others.name}.event`)

  const sending = sendOnce<Wish, Made, Noted>({
    ...others,
    async send(wish) {
      const kept = keptEvent()
      const written = await writeEvent(eventOf(wish))
      kept.write(written)
      return send({ ...wish, ...written }).catch(async (failure) => {
        if (isRefusal(failure)) {
          kept.remove()
          await removeEvent(written)
        }
        throw failure
      })
    },
    forget(sent, made) {
      keptEvent().remove()
      // It has turned up after its event was dropped.
      if (sent.isLost && made.id) void renewEvent(kind, made.id)
      forget?.(sent, made)
    },
  })

  async function settled(course: Promise<SendingOutcome<Wish, Made> | undefined>) {
    const outcome = await course
    const written = outcome?.is === 'lost' && keptEvent().read()
    if (written) {
      keptEvent().remove()
      await suspendEvent(written)
    }
    return outcome
  }

  /** One that was taken for lost has been made after all, beside the one that was sent again. */
  async function withdraw(extra: Made & EventId) {
    if (!extra.id) return
    await recordKinds[kind].remove(extra.id)
    await removeEvent(extra)
  }

  return {
    ...sending,
    withdraw,
    submit: (...wish: Parameters<typeof sending.submit>) => settled(sending.submit(...wish)),
    findOut: () => settled(sending.findOut()),
  }
}
