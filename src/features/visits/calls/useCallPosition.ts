import { ref } from 'vue'
import { givenUp, whileLoading } from '@/core/notices'
import { onLoad, onShow } from '@/core/pages'
import { locate } from '@/platform/location'
import { askPermission, showSettings } from '@/platform/permissions'

/** Empty texts while it is not known. */
export interface CallPosition {
  longitude: string
  latitude: string
}

/** Where the phone is, for a call that `wants` to know. The call can be answered without it. */
export function useCallPosition(wants: boolean) {
  const position = ref<CallPosition>({ longitude: '', latitude: '' })
  const isOff = ref(false)
  let isInSettings = false

  async function fix() {
    const { longitude, latitude } = await locate('wgs84')
    position.value = { longitude: String(longitude), latitude: String(latitude) }
  }

  const find = () =>
    whileLoading(fix, { title: '正在获取定位，请稍等...' }).catch((failure) => {
      isOff.value = failure !== givenUp
    })

  async function switchOn() {
    isOff.value = false
    const isAllowed = await askPermission('location')
    if (isAllowed) await find()
    if (isAllowed && !isOff.value) return
    isOff.value = false
    isInSettings = true
    await showSettings(isAllowed ? 'location' : 'app')
  }

  onLoad(() => wants && find())
  onShow(() => {
    if (isInSettings) void find()
    isInSettings = false
  })

  return { position, isOff, switchOn }
}
