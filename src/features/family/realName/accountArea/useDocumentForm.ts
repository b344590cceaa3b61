import { computed, reactive, ref } from 'vue'
import { tidyIdCard } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, returnTo, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { keptFile } from '@/platform/keptFiles'
import { complain, usePhotoUploads } from '@/ui'
import { type DocumentType, documents } from '../documents'
import { accountHolder, holderProblems } from '../holder'
import { isVerified } from '../run/prepare'
import { useRealNameRun } from '../run/useRealNameRun'
import { useUnverified } from '../run/useUnverified'
import { openRefused, openVerified } from './endings'

/** One form for all three documents; the face photo comes from the page before. */
export function useDocumentForm() {
  const activeTag = ref<DocumentType>('idcard')
  const holder = reactive(accountHolder())
  const certificatePhoto = ref('')
  const permit = computed(() => documents[activeTag.value].permit)
  const { photosReady } = usePhotoUploads()
  let face: Blob | undefined
  const isFinished = ref(false)

  function finish(isNews: boolean) {
    isFinished.value = true
    if (!isNews) showToast('该账号已完成实名认证')
    store.faceImage = ''
    return openVerified()
  }
  const run = useRealNameRun({
    purpose: 'first',
    onMismatch: (reason) => showToast(reason),
    onRefused: (reason) => openRefused(reason),
    onVerified: finish,
  })

  const findFace = () => keptFile(store.faceImage).catch(() => undefined)
  const goOn = useGoOn()
  // On a full phone the photo does not outlive a restart: people take another one before they type anything.
  onLoad(async () => {
    if (!store.faceImage || run.isUnclear.value || (await findFace())) return
    await goOn(async () => {
      await returnTo('pages/user/identification/realname_face')
      showToast('请重新拍摄人脸照片')
    })
  })

  useUnverified(run, () => [holder.name, holder.idCard, certificatePhoto.value])

  const { run: submit } = useAction(async () => {
    const tell = (failure: unknown) => tellFailure(failure, '查询实名认证信息失败')
    const isDone = isFinished.value || (await whileLoading(isVerified).catch(tell))
    if (isDone === undefined) return undefined
    if (isDone) return finish(false)
    const type = activeTag.value
    holder.idCard = tidyIdCard(holder.idCard)
    if (complain(...holderProblems(holder, type)) || !(await photosReady())) return undefined
    if (permit.value && !certificatePhoto.value) return showToast(`请提交${permit.value}`)
    face ??= await findFace()
    if (!face) return showToast('请拍摄人脸照片')
    const idCard = holder.idCard.trim().toUpperCase()
    return run.verify({
      type,
      holder: { name: holder.name, idCard },
      face,
      certificatePhoto: certificatePhoto.value,
    })
  })

  return { ...run, activeTag, holder, certificatePhoto, permit, isFinished, submit }
}
