import { computed, ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, replacePage, vouched } from '@/core/pages'
import type { ConfirmedSection } from '@/features/visits/booking'
import { bookingNews, isBookingOver } from '@/features/visits/video'
import { useSending } from '@/ui'
import type { OnSiteRequest } from '../onSiteRequest'
import { onSiteBookings } from '../records/onSiteBookings'
import { sentVisit } from './sentVisit'

export interface ChosenTime {
  /** As the server takes it. */
  appointdate: string
  /** As people read it. */
  text: string
}

interface Manner {
  /** Said while no time is chosen. */
  missing: string
  onNotMade(): unknown
}

/** Sends a prepared visit once, at the chosen time. */
export function useVisitSubmission(
  request: OnSiteRequest,
  chosen: () => ChosenTime | undefined,
  { missing, onNotMade }: Manner,
) {
  const unitName = ref('')
  onLoad(({ syoufkname = '' }) => {
    unitName.value = syoufkname
  })

  const isConfirming = ref(false)
  const sending = useSending(sentVisit, {
    ...bookingNews(onSiteBookings),
    otherwise: '网络连接失败',
    // In place of this page, so that nobody comes back to a booking that is made. The unit may have refused it by then.
    onMade: (visit) =>
      isBookingOver(visit)
        ? onNotMade()
        : replacePage('pages/meetingPackage/handle-success/handle-success-bd', vouched()),
    onNotMade,
  })

  /** Everything that is booked, to be read once more. */
  const lines = computed((): ConfirmedSection['lines'] => {
    const { type, perinfoname, family, followman = [] } = request
    const [visitor] = family
    const isRelative = type === 'meeting'
    return [
      ['服刑人员：', perinfoname],
      ['所在监所：', unitName.value],
      [isRelative ? '会见家属：' : '会见人员：', visitor.name],
      ...(isRelative ? [['亲属关系：', visitor.relation] as const] : []),
      ...followman.map(({ name }, at) => [`随行人员${at + 1}：`, name] as const),
      ['预约时间：', chosen()?.text],
    ]
  })

  const wishFor = ({ appointdate }: ChosenTime) => ({ ...request, appointdate })

  function confirm() {
    const time = chosen()
    if (!time) return showToast(missing)
    isConfirming.value = true
    sending.prepare(wishFor(time))
  }

  function submit() {
    const time = chosen()
    isConfirming.value = false
    return time ? sending.submit(wishFor(time)) : showToast(missing)
  }

  return { ...sending, isConfirming, lines, confirm, submit }
}
