import { computed, ref } from 'vue'
import { usePosition } from '@/ui'

/** Where the person is. The office would rather know it, and a roll call can go without: that is when `goOn` is called. */
export function usePositionStep(goOn: () => void) {
  const position = usePosition()
  const { place, reading, find } = position
  const isAsking = ref(false)

  const moment = computed((): 'locating' | 'located' | 'unlocated' => {
    if (reading.value) return 'locating'
    return place.value ? 'located' : 'unlocated'
  })

  async function findAgain() {
    const wasFound = Boolean(place.value)
    await find()
    isAsking.value = !place.value && !wasFound
  }

  function goWithout() {
    isAsking.value = false
    goOn()
  }

  function switchOn() {
    isAsking.value = false
    return position.switchOn()
  }

  return { ...position, moment, findAgain, isAsking, goWithout, switchOn }
}
