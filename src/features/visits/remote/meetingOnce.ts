import { joinLists, type Sending, type SendOnce } from '@/core/sending'
import { bookOnce, isSameStart, mayHold } from '@/features/visits/booking'
import type { MeetingState, RemoteMeeting } from './records/remoteMeetings'

/** By which a meeting is known in any list. */
type Known = Pick<RemoteMeeting, 'pername' | 'famsyouname' | 'reservationdate'>

interface MeetingSending<Wish, Made> extends Pick<Sending<Wish, Made>, 'name' | 'send' | 'forget'> {
  recordOf(wish: Wish): Known
  list(state: MeetingState, wish: Wish): Promise<Made[]>
  idOf(made: Made): string | undefined
}

/** Where a meeting can stand before its time. */
const states = ['未审批', '审批通过', '未通过'] as const

/** Some units list the day alone, or with midnight, whatever the slot is. */
function isSameTime(listed: string | undefined, start: string) {
  const [day] = start.split(' ')
  return [start, day, `${day} 00:00`].some((time) => isSameStart(listed, time))
}

export const isRefused = ({ status }: { status?: string }) => status === '未通过'

/**
 * `bookOnce` for a meeting by video. Its unit's own server books it, so there is one for each unit: a server that is down
 * holds up no other.
 */
export function meetingOnce<Wish extends object, Made extends Partial<Known> & { status?: string }>({
  name,
  recordOf,
  list,
  ...sending
}: MeetingSending<Wish, Made>) {
  async function alike(wish: Wish) {
    const { pername, reservationdate } = recordOf(wish)
    const alikeIn = async (lists: Promise<Made[]>[]) =>
      (await joinLists(lists)).filter(
        (one) => one.pername === pername && isSameTime(one.reservationdate, reservationdate),
      )

    const lists = states.map((state) => list(state, wish))
    const found = alikeIn(lists)
    // What they show is known without one more list, which may be down.
    const isKnown = (await found.catch(() => [])).some((one) => !isRefused(one))
    if (isKnown || !mayHold('已会见', reservationdate)) return found
    return alikeIn([...lists, list('已会见', wish)])
  }

  /** The same place may have another name in the list than where it was chosen. */
  function mayBeAnother(one: Made, wish: Wish) {
    const { famsyouname, reservationdate } = recordOf(wish)
    return one.famsyouname !== famsyouname || !isSameStart(one.reservationdate, reservationdate)
  }

  const personOf = (wish: Wish) => recordOf(wish).pername
  const booking = { ...sending, alike, mayBeAnother, isOver: isRefused, personOf }
  const sendings = new Map<string, SendOnce<Wish, Made>>()
  return (unit: string) => {
    const own = sendings.get(unit) ?? bookOnce<Wish, Made>({ ...booking, name: `${name}-${unit}` })
    sendings.set(unit, own)
    return own
  }
}
