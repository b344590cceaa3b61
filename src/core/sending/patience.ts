import { isRefusal, knowsServerTime, longestDelay, serverNow } from '../server'
import { pause } from '../use/timers'
import { inTime, search, settled } from './search'
import { cannotTell } from './sending'
import { endOf, forgetting, type Sent } from './sent'

/** A reply may have corrected the clock by so much during a search. */
const leeway = 2000
/** So long a phone may take to find its line once people had put it away. */
const waking = 10_000

/** How long something that got no answer is searched for, and how long it keeps people from sending another. */
export function patience({ mayBeRepeated }: { mayBeRepeated?: boolean }) {
  /**
   * On the server's clock: until when it is searched for, and until when it keeps people from sending another while its
   * list is refused, or is down.
   */
  function timesOf(sent: Sent<unknown>) {
    // One that nobody has seen fail keeps people no longer from what they may repeat.
    const searched = mayBeRepeated && !sent.failedAt ? sent.at + longestDelay : endOf(sent)
    return mayBeRepeated
      ? { searched, refused: 0, down: searched - leeway }
      : { searched, refused: searched - leeway, down: searched + forgetting }
  }

  /** Whether a list that is down keeps nobody from sending another. */
  const keepsNobody = (sent: Sent<unknown>) => mayBeRepeated || serverNow() >= timesOf(sent).down

  /** A list that hangs keeps people no longer than one that is down. */
  const inItsTime = <Found>(sent: Sent<unknown>, look: () => Promise<Found>) =>
    keepsNobody(sent) ? () => inTime(look(), longestDelay) : look

  const lookOnce = <Found>(sent: Sent<unknown>, look: () => Promise<Found>) =>
    settled(inItsTime(sent, look)())

  /** Looks until its time is over, or a look fails. */
  async function searchFor<Found>(sent: Sent<unknown>, look: () => Promise<Found | undefined>) {
    const { searched } = timesOf(sent)
    const latestIfAwake = Math.max(searched, serverNow()) + longestDelay + leeway
    const lookOften = () => settled(search(inItsTime(sent, look), searched))
    let seen = await lookOften()
    if (!keepsNobody(sent)) return seen

    // People would now have to decide, and the phone itself may only have been out of reach for a moment.
    const hasSlept = serverNow() > latestIfAwake
    const lookOnUntil = serverNow() + (hasSlept ? waking : mayBeRepeated ? 0 : 1000)
    while (seen.failure && serverNow() < lookOnUntil) {
      await pause(3000)
      seen = await lookOften()
    }
    return seen
  }

  /** Whether people have to wait for it, now that a look has failed so. Otherwise only they can find out. */
  function mustWait(sent: Sent<unknown>, failure: unknown) {
    if (failure === cannotTell) return false
    const { refused, down } = timesOf(sent)
    if (isRefusal(failure)) return serverNow() < refused
    // Before any reply the phone's clock may be wrong by as much.
    return serverNow() < down || !(mayBeRepeated || knowsServerTime())
  }

  return { lookOnce, searchFor, mustWait }
}
