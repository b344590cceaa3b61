/*
 * Keeps the camera settings in refs for the page and passes each change on to the shared
 * `recorderView`. A ref changes before its call is awaited, so the page shows a choice without
 * waiting for the recorder.
 */
import { computed, ref } from 'vue'
import { recorderView } from '@/platform/recorder'
import { videoFilters } from '@/platform/videoFilters'

/** What people set on the recorder's camera. */
export function useCamera() {
  const frontCamera = ref(false)
  const onLight = ref(false)
  const beautyLevel = ref(4)
  const currentFilter = ref(0)

  /** The front camera has no light. One that was on is on again after the way back. */
  const iconLight = computed(() => {
    if (frontCamera.value) return 'disable'
    return onLight.value ? 'on' : 'off'
  })
  // Derived from the icon, so the front camera's 'disable' sends 'off' while `onLight` keeps the
  // wish.
  const light = () => recorderView.setLight({ light: iconLight.value === 'on' ? 'torch' : 'off' })

  async function toggleLight() {
    if (frontCamera.value) return
    onLight.value = !onLight.value
    await light()
  }

  async function flip() {
    frontCamera.value = !frontCamera.value
    await recorderView.switchCamera()
    await light()
  }

  async function setBeauty(level: number) {
    beautyLevel.value = level
    await recorderView.setBeautyStatus({ on: true })
    // Levels count in steps of 20: the initial 4 becomes 80.
    await recorderView.setBeautyLevel({ level: 20 * level })
  }

  async function pickFilter(index: number) {
    currentFilter.value = index
    const folder = videoFilters[index]?.folder
    // An index without a folder takes the filter away.
    await (folder ? recorderView.applyFilter({ folder }) : recorderView.removeFilter())
  }

  return { beautyLevel, currentFilter, iconLight, toggleLight, flip, setBeauty, pickFilter }
}
