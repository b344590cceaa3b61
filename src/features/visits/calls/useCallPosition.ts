import { computed } from 'vue'
import { onLoad } from '@/core/pages'
import { usePosition } from '@/ui'

/** Empty texts while it is not known. */
export interface CallPosition {
  longitude: string
  latitude: string
}

/** Where the phone is, for a call that `wants` to know. The call can be answered without it. */
export function useCallPosition(wants: boolean) {
  const { place, isOff, find, switchOn } = usePosition()
  const position = computed(
    (): CallPosition => ({
      longitude: String(place.value?.longitude ?? ''),
      latitude: String(place.value?.latitude ?? ''),
    }),
  )
  onLoad(() => wants && find())
  return { position, isOff, switchOn }
}
