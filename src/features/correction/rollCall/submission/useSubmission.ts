import { dateFormat, serverDay } from '@/core/format'
import { orElse, showToast, whileLoading } from '@/core/notices'
import { openPage } from '@/core/pages'
import { useAction } from '@/core/use'
import type { Capture } from '@/features/correction/camera'
import { type Position, useSending } from '@/ui'
import { addressOf } from '../steps/address'
import { makeUpReason } from '../window/makeUpReason'
import { isTakenToday } from '../window/today'
import { type CheckRollSubmission, type FiledRollCall, isOfToday, rollCallSending } from './sentRollCall'

interface Outcome {
  /** `day`: for which it counts, unless that is today. */
  onMade(day?: string): unknown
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
  const sending = useSending<CheckRollSubmission, FiledRollCall>(rollCallSending, {
    what: '点名',
    check: '在“统计”里查看点名记录',
    // People may read this on the next day, whose roll call is still due.
    name: ({ at }) => dateFormat('m月d日', serverDay(at)),
    title,
    describe: ({ checkrollDay }) => `您${dateFormat('m月d日', checkrollDay)}的点名已提交`,
    show: () => openPage('pages/shejiao/statistics', { bool: 'true' }),
    isEnough: (_, filed) => isOfToday(filed),
    onMade: ({ checkrollDay }) => onMade(checkrollDay),
    // Only a no by `status` is the office's word, unless the request layer itself has found the reply wanting.
    onRefused: (reason, { status, http }) =>
      status === undefined || http ? showToast(reason) : onRefused(reason),
  })

  const { run: submit } = useAction(async (capture: Capture) => {
    await position.settle()
    // Another phone of the family may have been quicker.
    if (await whileLoading(isTakenToday, { title }).catch(orElse(false))) return onMade()
    await sending.submit(submissionOf(capture, position))
  })

  return { ...sending, submit }
}
