import { computed, reactive, shallowRef } from 'vue'
import { onLoad, onShow, onVouched, replacePage, useGoOn, useSnapshot } from '@/core/pages'
import { serverToday } from '@/core/server'
import { onNewDay } from '@/core/use'
import type { Capture } from '@/features/correction/camera'
import { ask, useLeaving } from '@/ui'
import { compareFace } from './steps/compareFace'
import { usePositionStep } from './steps/usePositionStep'
import { type View, views } from './steps/views'
import { useSubmission } from './submission/useSubmission'
import { askToday } from './window/today'

type Step = 'position' | Exclude<keyof typeof views, 'locating' | 'located' | 'unlocated'>

/**
 * Where a roll call stands. The camera takes the place of this page, and brings what it has taken to a new one, which
 * checks the face and hands everything in.
 */
export function useRollCall() {
  const progress = reactive(useSnapshot(() => ({ step: 'window' as Step, day: '', refusal: '' })))
  const goTo = (step: Step) => {
    progress.step = step
  }

  const capture = shallowRef<Capture>()
  const position = usePositionStep(() => goTo('face'))
  const submission = useSubmission(position, {
    // One from before turns up on a page without a capture, and the office may have judged it by now.
    onMade: (day) => (capture.value ? finish(day) : goTo('window')),
    onRefused(reason) {
      progress.refusal = reason
      goTo('refused')
    },
  })

  function begin() {
    progress.day = serverToday()
    goTo('position')
    return position.find()
  }

  /** That of `day` is in the office's book. */
  function finish(day = serverToday()) {
    progress.day = day
    goTo('done')
  }

  async function check({ photoAbsolutePath }: Capture) {
    goTo('checking')
    const outcome = await compareFace(photoAbsolutePath)
    if (progress.step === 'checking') goTo(outcome)
  }

  onLoad(() => progress.step === 'position' && position.find())
  onVouched(({ facial, photoAbsolutePath = '', videoAbsolutePath = '', num = '' }) => {
    if (facial !== '1') return
    capture.value = { photoAbsolutePath, videoAbsolutePath, num }
    progress.day ||= serverToday()
    void position.read()
    if (['window', 'checking'].includes(progress.step)) void check(capture.value)
  })

  const goOn = useGoOn()
  const isOfAnotherDay = () => progress.day !== serverToday()
  /** People may come back the next day, or after the office has found theirs abnormal: another one is due then. */
  async function renew() {
    // The answer tells nothing of a roll call that is handed in meanwhile.
    const { step } = progress
    if (step === 'window') return
    const isDone = step === 'done'
    // After a restart only a reply tells the day, since the phone's clock may be wrong: what is unsent waits for one.
    const record = isDone && isOfAnotherDay() ? undefined : (await askToday()).record
    // One that was just handed in may not be on record yet.
    if (isOfAnotherDay() || (isDone && record?.isUnusual === 1))
      await goOn(() => replacePage('pages/shejiao/location'))
  }
  const lookAgain = () => void renew().catch(() => {})
  onShow(lookAgain)

  const view = computed(
    (): View => views[progress.step === 'position' ? position.moment.value : progress.step],
  )

  const isUnsent = () => ['matched', 'mismatched', 'unchecked'].includes(progress.step)
  // Nobody loses at midnight what is about to be handed in.
  onNewDay(() => isUnsent() || progress.step === 'checking' || lookAgain())
  useLeaving(
    () => isUnsent() && !submission.isUnclear.value && !submission.busy.value,
    '点名还没有提交，确定要离开吗',
  )

  /** What the button on the card does. */
  function repeat() {
    if (progress.step === 'position') return position.findAgain()
    if (progress.step === 'refused') return replacePage('pages/shejiao/location', { yichang: '2' })
    goTo('face')
  }

  async function next() {
    if (progress.step === 'position') return goTo('face')
    const msg = view.value.question
    const isSure = !msg || (await ask({ title: '提示：', msg, cancelLabel: '否', successLabel: '是' }))
    if (isSure && capture.value) await submission.submit(capture.value)
  }

  return { progress, begin, finish, capture, position, submission, view, repeat, next }
}
