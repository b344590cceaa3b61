import { isRefusal, knowsServerTime, longestDelay, serverNow } from '../server'
import { pause } from '../use/timers'
import { inTime, search, settled } from './search'
import { cannotTell } from './sending'
import { endOf, forgetting, type Sent } from './sent'

/** A reply may have corrected the clock by so much during a search, which then counts as over. */
const leeway = 2000
/** So long a phone may take to find its line once people had put it away. */
const waking = 10_000
/** Enough for one more look. */
const aMoment = 1000

/** How long something that got no answer is searched for, and how long it keeps people from sending another. */
export function patience({ mayBeRepeated }: { mayBeRepeated?: boolean }) {
  /**
   * On the server's clock: until when it is searched for, and until when it keeps people from sending another while its
   * list is refused, or is down.
   */
  function timesOf(sent: Sent<unknown>) {
    // After a restart nobody has seen it fail. What people may repeat then counts as failed at once.
    const searched = mayBeRepeated && !sent.failedAt ? sent.at + longestDelay : endOf(sent)
    return mayBeRepeated
      ? { searched, refused: 0, down: searched - leeway }
      : { searched, refused: searched - leeway, down: searched + forgetting }
  }

  /** Whether people can send another now, or in a moment, although its list is down. */
  const isAlmostOver = (sent: Sent<unknown>) => mayBeRepeated || serverNow() >= timesOf(sent).down

  /** By then a list that hangs holds nobody up for longer. */
  const limited = <Found>(sent: Sent<unknown>, look: () => Promise<Found>) =>
    isAlmostOver(sent) ? () => inTime(look(), longestDelay) : look

  const lookOnce = <Found>(sent: Sent<unknown>, look: () => Promise<Found>) => settled(limited(sent, look)())

  /** Looks until its time is over, or a look fails. */
  async function searchFor<Found>(sent: Sent<unknown>, look: () => Promise<Found | undefined>) {
    const { searched } = timesOf(sent)
    // The last look begins when the time is over.
    const latestIfAwake = Math.max(searched, serverNow()) + longestDelay + leeway
    const lookOften = () => settled(search(limited(sent, look), searched))
    let seen = await lookOften()
    if (!isAlmostOver(sent)) return seen

    // People are about to decide, and the phone itself may only have been out of reach.
    const hasSlept = serverNow() > latestIfAwake
    const lookOnUntil = serverNow() + (hasSlept ? waking : mayBeRepeated ? 0 : aMoment)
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
    // Before any reply the phone's clock may be wrong by more than that.
    return serverNow() < down || !(mayBeRepeated || knowsServerTime())
  }

  return { lookOnce, searchFor, mustWait }
}
