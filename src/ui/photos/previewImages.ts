import { effectScope, ref, watch } from 'vue'
import { closeOnBack } from '@/core/pages'
import { topPage } from '@/core/pages/stack'

/** Pictures over the whole screen, to swipe and zoom; a tap or the back key closes them. */
export async function previewImages(urls: string[], index = 0) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  const whileShown = effectScope(true)
  const preview = showImagePreview({
    images: urls,
    startPosition: index,
    showIndex: urls.length > 1,
    closeable: true,
    closeOnPopstate: false,
    teleport: '#app',
    onClose() {
      whileShown.stop()
    },
  })
  const close = () => preview?.close()
  whileShown.run(() => {
    closeOnBack(ref(true), close)
    // It lies over every page, and a call must not ring beneath it.
    watch(topPage, close)
  })
}
