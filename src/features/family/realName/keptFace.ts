import { watch } from 'vue'
import { store } from '@/core/store'
import { dropFile } from '@/platform/keptFiles'

/** A face photo stays on the phone only while `faceImage` names it: not after its use, and not after a sign-out. */
export function forgetUsedFaces() {
  watch(
    () => store.faceImage,
    (_, used) => used && dropFile(used).catch((failure) => console.warn('A face photo has stayed', failure)),
  )
}
