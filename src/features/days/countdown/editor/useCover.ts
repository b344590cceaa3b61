/*
 * Provides the default picture for the day's kind and lets people replace it. `pick` puts a photo
 * from the album into `picked` for the cropper, and `take` uploads the picture at a path and
 * writes its address into the day.
 */
import { computed, type Ref, ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { askCalendar, endpointTable, tellFailure } from '@/core/server'
import { pathToBase64 } from '@/platform/photos'
import { takePhotos } from '@/ui'
import { uploadPicture } from '../uploadPicture'
import { type EditedDay, words } from './day'

/** The picture of a day: its kind's, or one from the album, of which people choose a part. */
export function useCover(day: Readonly<Ref<EditedDay>>) {
  const defaults = ref<Record<string, string | undefined>>({})
  askCalendar<typeof defaults.value | null>(endpointTable.getCoverImg).then(
    (result) => {
      defaults.value = result ?? {}
    },
    () => undefined,
  )
  // Empty until the defaults have arrived, and for good if they fail to.
  const defaultCover = computed(() => defaults.value[words[day.value.type].cover] ?? '')

  /** In the cropper. */
  const picked = ref('')
  async function pick() {
    const [photo] = await takePhotos({ from: 'album' })
    picked.value = photo?.path ?? ''
  }

  async function take(path: string) {
    try {
      const upload = async () => uploadPicture(await pathToBase64(path, 80), 'cover')
      const coverUrl = await whileLoading(upload, { title: '上传中' })
      // Set only after the upload, so a failure leaves the earlier cover in place.
      day.value.coverUrl = coverUrl
      showToast('上传成功')
    } catch (failure) {
      tellFailure(failure, '网络连接失败,请稍后重试')
    } finally {
      // Frees the picture after success and failure alike; `path` cannot be used again afterwards.
      URL.revokeObjectURL(path)
    }
  }

  return { defaultCover, picked, pick, take }
}
