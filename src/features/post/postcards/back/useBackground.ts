import { onScopeDispose, ref } from 'vue'
import { downloadFile } from '@/platform/files'

/** A picture of the network, downloaded once: for people to see, and to be drawn upon. */
export function useBackground(url = '') {
  /** Empty until it has arrived. */
  const address = ref('')
  let coming: Promise<string> | undefined

  async function download() {
    try {
      address.value = await downloadFile(url)
      return address.value
    } catch (failure) {
      coming = undefined
      throw failure
    }
  }
  const load = () => (coming ??= download())

  load().catch((failure) => console.warn('The back of the postcard has not arrived yet', failure))
  onScopeDispose(() => URL.revokeObjectURL(address.value))
  return { address, load }
}
