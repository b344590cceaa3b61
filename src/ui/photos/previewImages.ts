import { effectScope, ref, watch } from 'vue'
import { closeOnBack, topRoute } from '@/core/pages'

/** The kit has one preview for all, and tells only whoever has opened it last of its end. */
let whileShown = effectScope(true)

/** So long the second of two quick taps may close it: the kit first waits for one more, which enlarges the picture. */
const secondTap = 600

/**
 * Pictures over the whole screen, to swipe and zoom; a tap or the back key closes them. `onHold` hears of the picture on
 * which a finger rests.
 */
export async function previewImages(urls: string[], index = 0, onHold = (_url: string) => {}) {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style'),
  ])
  whileShown.stop()
  whileShown = effectScope(true)
  const openedAt = Date.now()
  // The kit's types do not know this one yet.
  const holding = { onLongPress: ({ index }: { index: number }) => onHold(urls[index] ?? '') }
  const preview = showImagePreview({
    ...holding,
    images: urls,
    startPosition: index,
    showIndex: urls.length > 1,
    closeable: true,
    closeOnPopstate: false,
    teleport: '#app',
    beforeClose: () => Date.now() - openedAt > secondTap,
    onClose() {
      whileShown.stop()
    },
  })
  const close = () => preview?.close()
  whileShown.run(() => {
    closeOnBack(ref(true), close)
    // It would cover the page that a call or a push has opened.
    watch(topRoute, close)
  })
}
