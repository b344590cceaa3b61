import { onScopeDispose, ref, watch } from 'vue'
import { download } from '@/core/server'

/** A picture of the network, downloaded once: for people to see, and to be drawn on a card. */
export function useDownloaded(urlNow: () => string | undefined) {
  /** Empty until it has arrived. */
  const address = ref('')
  let coming: Promise<string> | undefined
  let isAwaited = false

  function forget() {
    URL.revokeObjectURL(address.value)
    address.value = ''
    coming = undefined
  }

  function ask(url = '') {
    const file = download(url).then(URL.createObjectURL)
    coming = file
    isAwaited = false
    file.then(
      (arrived) => {
        if (coming === file) address.value = arrived
        else URL.revokeObjectURL(arrived)
      },
      (failure) => {
        if (coming === file) coming = undefined
        console.warn('A picture for the postcard has not arrived yet', failure)
      },
    )
    return file
  }

  /** Whoever asks a second time has given up waiting for it, and it is asked for anew. */
  function load() {
    const file = coming && (address.value || !isAwaited) ? coming : ask(urlNow())
    isAwaited = true
    return file
  }

  watch(
    urlNow,
    (url) => {
      forget()
      if (url) void ask(url)
    },
    { immediate: true },
  )
  onScopeDispose(forget)
  return { address, load }
}
