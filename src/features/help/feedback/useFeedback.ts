/*
 * Runs the feedback form, from the draft in the store to the page that confirms the sending. Each
 * change of the form is written back to `store.unsentFeedback`, and `send` clears that draft only
 * after the server has accepted it.
 */
import { computed, reactive, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { openPage, useGoOn, vouched } from '@/core/pages'
import { accepted, askServer, endpointTable, isRefusal, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { device } from '@/platform/device'
import { asBase64Upload, type UploadPhoto, uploadName, usePhotoUploads } from '@/ui'

const post = <T>(endpoint: string, data: object, isLoading = false) =>
  askServer<T>(endpoint, data, { by: 'http2', isLoading, mask: true })

export const uploadPhoto: UploadPhoto = async ({ path }) => {
  const photo = { ...(await asBase64Upload(path, uploadName())), uploadType: '1' }
  return (await post<string>(endpointTable.base64_tourl, photo)).result
}

export function useFeedback() {
  const goOn = useGoOn()
  const { text_value = '', contact = '', photo_url: photos = [] } = store.unsentFeedback
  const formData = reactive({ text_value, contact })
  /** Where the server keeps the photos. */
  const photo_url = ref(photos)
  const { photosReady } = usePhotoUploads()
  const isFilled = computed(() => Boolean(formData.text_value.trim() && formData.contact.trim()))

  // Whoever leaves finds it here again, unless it has arrived by then.
  const keep = () => {
    // Each change stores a new object, never an altered one: `send` compares identities to notice
    // later edits.
    store.unsentFeedback = { ...formData, photo_url: photo_url.value }
  }
  // The sync flush brings the store up to date before the next statement runs. `photo_url` is
  // watched by its value, so its array has to be replaced, not pushed to.
  watch([formData, photo_url], keep, { flush: 'sync' })

  const { run: send, busy } = useAction(async () => {
    if (!formData.text_value) return showToast('请输入反馈意见')
    if (!formData.contact) return showToast('请输入联系方式')
    if (!(await photosReady())) return
    const sent = store.unsentFeedback
    const data = {
      content: formData.text_value,
      paths: photo_url.value,
      contract: formData.contact,
      osType: device.platform,
    }
    try {
      accepted(await post(endpointTable.feedback, data, true))
    } catch (failure) {
      // A refusal is a definite no. After any other failure the feedback may have arrived, so the
      // message leaves that open.
      return tellFailure(failure, isRefusal(failure) ? '发送失败，请稍后重试' : '反馈可能未送达，请稍后重试')
    }
    // Whatever was typed during the request has put another object in the store, and that newer
    // draft is kept.
    if (store.unsentFeedback === sent) store.unsentFeedback = {}
    await goOn(() => openPage('pages/myPackage/feedback/faceback_suc', vouched()))
  })

  return { formData, photo_url, isFilled, busy, send }
}
