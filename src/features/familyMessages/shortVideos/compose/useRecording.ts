import { computed, type Ref, ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { endpointTable, type Failure, tellFailure, upload } from '@/core/server'
import type { MessageDraft } from '@/core/store'
import { keptFile } from '@/platform/keptFiles'

async function uploadVideo(video: Blob, onProgress: (percent: number) => void) {
  const fileName = `${Date.now()}.mp4`
  const filePath = new File([video], fileName, { type: video.type || 'video/mp4' })
  const reply = await upload<string>(endpointTable.oss_upload, {
    filePath,
    formData: { fileName },
    onProgress,
  })
  // It has arrived and was refused: the line is not to blame.
  if (reply.code !== 200 || !reply.result)
    throw { message: reply.message || '视频没有上传成功，请稍后重试' } satisfies Failure
  return reply.result
}

/** The video of a message. A recording waits on the phone until the server has it. */
export function useRecording(form: Readonly<Ref<MessageDraft>>) {
  const arrived = ref(0)
  const isOnItsWay = ref(false)
  const isAwaited = ref(false)
  /** While it is on its way, how much has arrived. As long as people wait, the wait's own box says so. */
  const percent = computed(() => {
    if (!isOnItsWay.value) return undefined
    return isAwaited.value ? 0 : arrived.value
  })
  let newest = 0

  const drop = () => Object.assign(form.value, { recording: '', video: '', duration: '' })

  async function bring() {
    const own = form.value
    const { recording = '' } = own
    const attempt = ++newest
    arrived.value = 0
    isOnItsWay.value = true
    try {
      const file = await keptFile(recording)
      if (!file) {
        drop()
        throw { message: '录好的视频已不在手机上，请重新拍摄' }
      }
      const video = await uploadVideo(file, (now) => {
        if (attempt === newest) arrived.value = now
      })
      // An earlier try may have arrived before, and people may have recorded anew.
      if (own.recording === recording) Object.assign(own, { recording: '', video })
    } finally {
      if (attempt === newest) isOnItsWay.value = false
    }
  }

  // A phone tells nothing before the end.
  const title = () => `正在上传中，请稍后...${arrived.value ? ` ${arrived.value}%` : ''}`

  /** People need not wait for it: it goes on, and can be tried again at any time. */
  async function send() {
    isAwaited.value = true
    await whileLoading(bring, { title }).catch((failure) =>
      tellFailure(failure, '上传视频失败，请检查网络后重试'),
    )
    isAwaited.value = false
  }

  return { percent, drop, send }
}
