import { dateFormat, writeServerTime } from '@/core/format'
import { orElse, showToast, whileLoading } from '@/core/notices'
import { openPage } from '@/core/pages'
import { useAction } from '@/core/use'
import type { Capture } from '@/features/correction/camera'
import { type Position, useSending } from '@/ui'
import { addressOf } from '../steps/address'
import { makeUpReason } from '../window/makeUpReason'
import { isTakenToday } from '../window/today'
import { type CheckRollSubmission, isOfToday, rollCallSending } from './sentRollCall'

interface Outcome {
  onMade(): unknown
  /** The office does not take it as it is. */
  onRefused(reason: string): unknown
}

function submissionOf(capture: Capture, { place }: Position): CheckRollSubmission {
  const { province = '', city = '', district = '' } = place.value?.address ?? {}
  return {
    lng: place.value?.longitude ?? '',
    lat: place.value?.latitude ?? '',
    location: addressOf(place.value),
    province,
    city,
    area: district,
    videoPath: capture.videoAbsolutePath,
    videoPhotoUrl: capture.photoAbsolutePath,
    speakContent: capture.num,
    reRollReason: makeUpReason.read(),
  }
}

const title = '正在提交，请稍等...'

/** Hands a roll call in, once. */
export function useSubmission(position: Position, { onMade, onRefused }: Outcome) {
  const sending = useSending(rollCallSending, {
    what: '点名',
    title,
    describe: (_, { at }) => `您${dateFormat('m月d日 HH:MM', writeServerTime(at))}的点名已提交`,
    show: () => openPage('pages/shejiao/statistics', { bool: 'true' }),
    isEnough: isOfToday,
    onMade,
    // What the request layer itself finds wanting need not be the office's word.
    onRefused: (reason, { http }) => (http ? showToast(reason) : onRefused(reason)),
  })

  const { run: submit } = useAction(async (capture: Capture) => {
    await position.settle()
    // Another phone of the family may have been quicker.
    if (await whileLoading(isTakenToday, { title }).catch(orElse(false))) return onMade()
    await sending.submit(submissionOf(capture, position))
  })

  return { ...sending, submit }
}
