import { computed, reactive, ref } from 'vue'
import { showToast } from '@/core/notices'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { isRealNamed } from '@/features/account'
import { usePhotoUploads } from '@/ui'
import { type DocumentType, documents } from '../documents'
import { accountHolder } from '../holder'
import { useRealNameRun } from '../run/useRealNameRun'
import { openRefused, openVerified } from './endings'

interface Progress {
  step: 'permit' | 'face'
  certificatePhoto: string
  face?: Blob
}

const beginning = (type: DocumentType): Progress => ({
  step: documents[type].permit ? 'permit' : 'face',
  certificatePhoto: '',
  face: undefined,
})

/** A new face photo for the name and number that the account has. */
export function useFaceChange() {
  const activeTag = ref<DocumentType>('idcard')
  const tabs = reactive({
    idcard: beginning('idcard'),
    hongkongcard: beginning('hongkongcard'),
    taiwancard: beginning('taiwancard'),
  })
  const tab = computed(() => tabs[activeTag.value])
  const permit = computed(() => documents[activeTag.value].permit)
  const { photosReady } = usePhotoUploads()

  function choose(type: DocumentType) {
    activeTag.value = type
    tabs.hongkongcard = beginning('hongkongcard')
  }

  function refuse(reason: string) {
    if (permit.value) store.registerImage = ''
    return openRefused(reason, 'modface')
  }
  const run = useRealNameRun({
    purpose: 'faceChange',
    onMismatch: refuse,
    onRefused: refuse,
    onVerified() {
      if (permit.value) {
        store.registerImage = ''
        showToast('实名认证成功')
      }
      // Whoever comes back must not use up another change with the same photo.
      tab.value.face = undefined
      return openVerified()
    },
  })

  const { run: next } = useAction(async () => {
    if (!isRealNamed()) return showToast('此账号未进行实人认证')
    if (!(await photosReady())) return undefined
    const { step, face, certificatePhoto } = tab.value
    if (step === 'permit') {
      if (!certificatePhoto) return showToast('拍摄本人头像')
      tab.value.step = 'face'
      return undefined
    }
    if (!face) return showToast(permit.value ? '请拍摄本人头像' : '请拍摄人脸照片')
    return run.verify({ type: activeTag.value, holder: accountHolder(), face, certificatePhoto })
  })

  return { ...run, activeTag, tab, permit, choose, next }
}
