import { ref } from 'vue'

/** Whether people have drawn the app larger with two fingers. */
export const isZoomed = ref(false)

/** One finger then moves what they see in every direction, where it otherwise only scrolls. Called once. */
export function followZoom() {
  const view = window.visualViewport
  view?.addEventListener('resize', () => {
    isZoomed.value = view.scale > 1.01
    document.documentElement.style.setProperty('--one-finger', isZoomed.value ? 'pan-x pan-y' : 'pan-y')
  })
}
