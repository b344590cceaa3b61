import {
  computed,
  type InjectionKey,
  inject,
  onScopeDispose,
  provide,
  type Ref,
  shallowReactive,
  watch,
} from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { pageInSight } from '@/core/notices/waits'
import type { Photo } from './usePhotos'

const formKey: InjectionKey<Set<Ref<Photo[]>>> = Symbol('photos of a form')

/** In a form: what becomes of the photos in all slots below it. */
export function usePhotoUploads() {
  const slots = shallowReactive(new Set<Ref<Photo[]>>())
  provide(formKey, slots)
  const some = (state: Photo['state']) =>
    [...slots].some((photos) => photos.value.some((photo) => photo.state === state))
  const isUploading = computed(() => some('uploading'))
  /** Whether leaving now would lose a photo that is on its way or has failed. */
  const areMissing = () => some('uploading') || some('failed')

  // The watcher ends with the page, and with it the waiting: a form that was left is not sent.
  const waiting: (() => void)[] = []
  watch(isUploading, (isStill) => {
    if (!isStill) for (const goOn of waiting.splice(0)) goOn()
  })

  /** Waits for uploads under way, which can be given up. False, after telling the user, when a photo has not arrived. */
  async function photosReady() {
    const page = pageInSight()
    if (isUploading.value)
      await whileLoading(() => new Promise<void>((goOn) => waiting.push(goOn)), {
        title: '照片上传中',
        mask: false,
      })
    if (some('failed') && page === pageInSight()) showToast('有照片未上传成功，请重试或删除')
    return !some('failed')
  }

  return { isUploading, areMissing, photosReady }
}

/** In a slot: reports its photos to the form that it stands in, if there is one. */
export function reportPhotos(photos: Ref<Photo[]>) {
  const slots = inject(formKey, undefined)
  slots?.add(photos)
  onScopeDispose(() => slots?.delete(photos))
}
