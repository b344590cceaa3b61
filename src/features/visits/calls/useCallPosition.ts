import { computed } from 'vue'
import { onLoad } from '@/core/pages'
import { usePosition } from '@/ui'

/** Empty texts while it is not known. */
export interface CallPosition {
  longitude: string
  latitude: string
}

/** A roll call that is missed counts against people: they can answer before the phone has found out where it is. */
const patience = 4000

/** Where the phone is, for a call that `wants` to know. The call can be answered without it. */
export function useCallPosition(wants: boolean) {
  const { place, isOff, find, switchOn } = usePosition({ patience, withAddress: false })
  const position = computed(
    (): CallPosition => ({
      longitude: String(place.value?.longitude ?? ''),
      latitude: String(place.value?.latitude ?? ''),
    }),
  )
  onLoad(() => wants && find())
  return { position, isOff, switchOn }
}
