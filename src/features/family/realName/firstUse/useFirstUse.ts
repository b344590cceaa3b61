import { computed, reactive, ref, shallowRef } from 'vue'
import { tidyIdCard } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { isRealNamed, refreshFamily } from '@/features/account'
import { type Acceptance, noUnitYet, type RelationOutcome } from '@/features/family/linking'
import { complain, usePhotoUploads } from '@/ui'
import { type DocumentType, documentOf, documents } from '../documents'
import { accountHolder, holderProblems, looksFilled } from '../holder'
import { useRealNameRun } from '../run/useRealNameRun'
import { useUnverified } from '../run/useUnverified'
import { nextStep, type Step, type StepEnd } from './steps'

/** From the name to the link with a unit, for each of the three documents. */
export function useFirstUse() {
  // Who is real-named, after a reload for example, goes on where that ends.
  const activeTag = ref<DocumentType>(isRealNamed() ? documentOf(accountHolder().idCard) : 'idcard')
  const step = ref<Step>(isRealNamed() ? 'relation' : 'name')
  const permit = computed(() => documents[activeTag.value].permit)
  const holder = reactive(accountHolder())
  const certificatePhoto = ref('')
  const face = shallowRef<Blob>()
  const selectsyou = ref(noUnitYet())
  const acceptance = shallowRef<Acceptance>()
  const hasTried = ref(false)
  const refusal = ref('')
  /** Face and permit do not fit, so another photo is wanted. */
  const isMismatched = ref(false)
  const { photosReady } = usePhotoUploads()

  function end(how: StepEnd) {
    step.value = nextStep(step.value, how, Boolean(permit.value))
  }

  function startOver(type = activeTag.value) {
    activeTag.value = type
    step.value = 'name'
    Object.assign(holder, accountHolder())
    certificatePhoto.value = ''
    face.value = undefined
    hasTried.value = isMismatched.value = false
  }

  /** While the account cannot be fetched the step stays, and its button repeats this alone. */
  async function goOnVerified() {
    try {
      await whileLoading(() => refreshFamily(permit.value ? 'byPhone' : 'byId'))
      end('verified')
    } catch (failure) {
      tellFailure(failure, '网络异常，请稍后重试')
    }
  }

  const run = useRealNameRun({
    purpose: 'first',
    onMismatch(reason) {
      isMismatched.value = true
      showToast(reason)
    },
    onRefused(reason) {
      refusal.value = reason
      end('refused')
      if (step.value !== 'refused') showToast(reason)
    },
    onVerified(isNews) {
      hasTried.value = true
      if (isNews) showToast('实名认证成功')
      return goOnVerified()
    },
  })

  useUnverified(run, () => [holder.name, holder.idCard, certificatePhoto.value, face.value])

  function verify() {
    if (!face.value) return showToast('请拍摄本人头像')
    const idCard = holder.idCard.trim()
    return run.verify({
      type: activeTag.value,
      holder: { name: holder.name, idCard: permit.value ? idCard.toUpperCase() : idCard },
      face: face.value,
      certificatePhoto: certificatePhoto.value,
    })
  }

  const { run: next } = useAction(async () => {
    if (isRealNamed()) {
      // The document that was verified decides which proofs are asked for, whatever tab is open.
      activeTag.value = documentOf(accountHolder().idCard)
      return goOnVerified()
    }
    if (step.value === 'face') return verify()
    holder.idCard = tidyIdCard(holder.idCard)
    const isStopped =
      step.value === 'name'
        ? complain(...holderProblems(holder, activeTag.value))
        : !(await photosReady()) || complain([!certificatePhoto.value, '请上传本人证件照'])
    return isStopped || end('done')
  })

  function takeOutcome(outcome: RelationOutcome) {
    if (outcome.is === 'result' || outcome.is === 'remark') acceptance.value = outcome
    end(outcome.is)
  }

  const isReady = computed(() => {
    if (step.value === 'name') return looksFilled(holder)
    return Boolean(step.value === 'permit' ? certificatePhoto.value : face.value)
  })
  const retake = computed(() => (permit.value && !isMismatched.value ? 'never' : 'tap'))
  const nextText = computed(() => (hasTried.value && !permit.value ? '提交' : '下一步'))

  return {
    ...run,
    activeTag,
    step,
    permit,
    holder,
    certificatePhoto,
    face,
    selectsyou,
    acceptance,
    refusal,
    retake,
    isReady,
    nextText,
    next,
    startOver,
    takeOutcome,
  }
}
