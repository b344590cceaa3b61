/*
 * Loads one booking by the id in the page's parameters, arranges its photos for display and lets a
 * waiting booking be cancelled. After a cancelling, the shown record is replaced locally and the
 * page goes back a second later.
 */
import { goBack, onLoad, useGoOn } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import { useAction, useRecord, useTimer } from '@/core/use'
import { onSiteBookings } from './onSiteBookings'
import { useVisitCancelling } from './useVisitCancelling'

/**
 * The server keeps the list as JSON text. Null counts as an empty list, and text that is no JSON
 * or no array gives one too; '[null,"a"]' gives ["a"].
 */
function photosOf(photo?: string | null): string[] {
  try {
    const photos: unknown = JSON.parse(photo ?? '[]')
    return Array.isArray(photos) ? photos.filter(Boolean) : []
  } catch {
    return []
  }
}

/** A booking with its photos by what they prove. */
export function arranged(booking: AppointmentRecord) {
  // Of several nuclein photos the last in the list is kept, and the others appear nowhere.
  // Whatever has another type goes to the proofs.
  const photos = booking.meeterinfoList ?? []
  const isTest = ({ type }: { type: string }) => type === 'nuclein'
  return {
    booking,
    visitor: booking.familyinfoList?.[0] ?? {},
    test: photos
      .filter(isTest)
      .slice(-1)
      .map(({ photo }) => photo),
    proofs: photos.filter((one) => !isTest(one)).map(({ photo }) => photo),
    companions: (booking.followmanList ?? [])
      .map((facts) => ({ facts, photos: photosOf(facts.photo) }))
      .filter(({ photos: own }) => own.length),
  }
}

export function useOnSiteDetail() {
  const loaded = useRecord(
    async (id: string) => {
      const booking = await onSiteBookings.read(id)
      if (!booking) throw { message: '未查询到该预约' }
      return arranged(booking)
    },
    { otherwise: '查询预约详情失败', waiting: {} },
  )
  onLoad(({ id = '' }) => loaded.load(id))

  const goOn = useGoOn()
  const timer = useTimer()
  const cancelBooking = useVisitCancelling()
  const { run: cancel, busy } = useAction(async (booking: AppointmentRecord) => {
    const outcome = await cancelBooking(booking.id)
    // After a refusal the booking is read again, as its state may differ from what is shown.
    if (outcome === 'refused') void loaded.retry()
    if (outcome !== 'done') return
    // Status Q takes the cancel button away at once, because buttonFor offers it for W alone.
    loaded.record.value = arranged({ ...booking, status: 'Q' })
    timer.after(1000, () => goOn(() => goBack()))
  })

  const buttonFor = ({ booking }: ReturnType<typeof arranged>) =>
    booking.status === 'W'
      ? { text: '取消预约', isSoft: true, disabled: busy.value, tap: () => cancel(booking) }
      : undefined

  return { loaded, buttonFor }
}
