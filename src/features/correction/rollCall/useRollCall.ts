import { computed, reactive, ref, shallowRef } from 'vue'
import { onLoad, onShow, onVouched, replacePage, useSnapshot } from '@/core/pages'
import { serverToday } from '@/core/server'
import type { Capture } from '@/features/correction/camera'
import { ask, usePosition } from '@/ui'
import { checkFace } from './steps/faceCheck'
import { type View, views } from './steps/views'
import { useSubmission } from './submission/useSubmission'

type Step =
  'window' | 'position' | 'face' | 'checking' | 'matched' | 'mismatched' | 'unchecked' | 'refused' | 'done'

/**
 * Where a roll call stands. The camera takes the place of this page, and brings what it has taken to a new one, which
 * checks the face and hands everything in.
 */
export function useRollCall() {
  const progress = reactive(useSnapshot(() => ({ step: 'window' as Step, day: serverToday(), refusal: '' })))
  const capture = shallowRef<Capture>()
  const position = usePosition()
  const isAskingPosition = ref(false)

  function goTo(step: Step) {
    Object.assign(progress, { step, day: serverToday() })
  }

  const submission = useSubmission(position, {
    onMade: () => goTo('done'),
    onRefused(reason) {
      progress.refusal = reason
      goTo('refused')
    },
  })

  async function locate() {
    goTo('position')
    await position.find()
  }

  async function check({ photoAbsolutePath }: Capture) {
    goTo('checking')
    const outcome = await checkFace(photoAbsolutePath)
    if (progress.step === 'checking') goTo(outcome)
  }

  onLoad(() => progress.step === 'position' && locate())
  onVouched(({ facial, photoAbsolutePath = '', videoAbsolutePath = '', num = '' }) => {
    if (facial !== '1') return
    capture.value = { photoAbsolutePath, videoAbsolutePath, num }
    void position.read()
    if (['window', 'checking'].includes(progress.step)) void check(capture.value)
  })
  // Who comes back the next day has another roll call to take.
  onShow(() => {
    if (progress.step === 'done' && progress.day !== serverToday()) goTo('window')
  })

  const moment = computed(() => {
    if (progress.step !== 'position') return progress.step
    if (position.reading.value) return 'locating'
    return position.place.value ? 'located' : 'unlocated'
  })
  const view = computed((): View | undefined => (views as Partial<Record<string, View>>)[moment.value])

  /** What the button on the card repeats. */
  async function repeat() {
    if (progress.step === 'refused') return replacePage('pages/shejiao/location', { yichang: '2' })
    if (progress.step !== 'position') return goTo('face')
    const wasOff = moment.value === 'unlocated'
    await position.find()
    isAskingPosition.value = wasOff && position.isOff.value
  }

  async function next() {
    if (progress.step === 'position') return goTo('face')
    const { question } = view.value ?? {}
    const isSure =
      !question || (await ask({ title: '提示：', msg: question, cancelLabel: '否', successLabel: '是' }))
    if (isSure && capture.value) await submission.submit(capture.value)
  }

  return { progress, capture, position, isAskingPosition, submission, view, goTo, locate, repeat, next }
}
