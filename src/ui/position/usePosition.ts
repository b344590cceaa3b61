import { ref, shallowRef } from 'vue'
import { givenUp, whileLoading } from '@/core/notices'
import { onShow, useInSight } from '@/core/pages'
import { locate, type Place } from '@/platform/location'
import { askPermission, showSettings } from '@/platform/permissions'

const waiting = { title: '正在获取定位，请稍等...' }

/**
 * Where the phone is, for those who take a roll call, and the way to the settings when it does not tell. A reading goes
 * on by itself when it takes longer than `patience`, in milliseconds.
 */
export function usePosition(patience?: number) {
  const place = shallowRef<Place>()
  /** The phone did not tell. */
  const isOff = ref(false)
  const reading = shallowRef<Promise<void>>()
  const isInSight = useInSight()
  let isInSettings = false

  function read() {
    const isNewest = () => own === reading.value
    const own: Promise<void> = locate('wgs84')
      // Also late, for people who have stopped waiting for it.
      .then((found) => {
        place.value = found
      })
      .catch(() => {
        if (isNewest()) isOff.value = true
      })
      .finally(() => {
        if (isNewest()) reading.value = undefined
      })
    place.value = undefined
    isOff.value = false
    reading.value = own
    return own
  }

  const outOfPatience = () => new Promise<void>((end) => patience && setTimeout(end, patience))

  /** Waits for a reading that is on its way. Whoever gives that up goes on without it. */
  const settle = () =>
    whileLoading(() => Promise.race([reading.value, outOfPatience()]), waiting).catch((failure) => {
      reading.value = undefined
      throw failure
    })

  async function find() {
    void read()
    await settle().catch((failure) => {
      if (failure !== givenUp) throw failure
    })
  }

  async function switchOn() {
    isOff.value = false
    const isAllowed = await askPermission('location')
    if (isAllowed) await find()
    if (place.value || reading.value || !isInSight()) return
    isOff.value = false
    isInSettings = true
    await showSettings(isAllowed ? 'location' : 'app')
  }

  onShow(() => {
    if (isInSettings) void find()
    isInSettings = false
  })

  return { place, isOff, reading, read, settle, find, switchOn }
}

export type Position = ReturnType<typeof usePosition>
