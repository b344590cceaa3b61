import { onScopeDispose, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { pause } from '@/core/use'
import { getNetworkType, type NetworkType, onNetworkChange } from '@/platform/network'

/** Long enough that a quick answer does not flicker. */
const calmTime = 500
const calm = () => pause(calmTime)

type Event = 'connected' | 'disconnected' | 'retry'

/** Shown from the start; follows the page's loading while there is a network, and stays with a notice without. */
export function useLoadingOverlay(isLoading: () => boolean, raise: (event: Event) => void) {
  const isTimeLoading = ref(true)
  const isConnected = ref(true)
  /** What the page reported last while there was no network. */
  let missed: boolean | undefined

  async function follow(value: boolean) {
    await calm()
    if (isConnected.value) isTimeLoading.value = value
    else missed = value
  }

  function noteNetwork(type: NetworkType) {
    isConnected.value = type !== 'none'
    raise(isConnected.value ? 'connected' : 'disconnected')
    if (!isConnected.value || missed === undefined) return
    void follow(missed)
    missed = undefined
  }

  async function retry() {
    noteNetwork(await getNetworkType())
    showToast(isConnected.value ? '网络已连接' : '无网络连接')
    raise('retry')
  }

  function show() {
    if (isConnected.value) isTimeLoading.value = true
  }

  async function hide() {
    await calm()
    isTimeLoading.value = false
  }

  watch(isLoading, follow)
  onScopeDispose(onNetworkChange(noteNetwork))
  getNetworkType().then(noteNetwork, () => {})

  return { isTimeLoading, isConnected, retry, show, hide }
}
