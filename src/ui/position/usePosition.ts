import { ref, shallowRef } from 'vue'
import { givenUp, whileLoading } from '@/core/notices'
import { onShow, useInSight } from '@/core/pages'
import { pause } from '@/core/use'
import { device } from '@/platform/device'
import { addressAt, locate, type Place } from '@/platform/location'
import { askPermission, isLocationOn, showSettings } from '@/platform/permissions'
import { ask } from '../dialog/dialogs'

const waiting = { title: '正在获取定位，请稍等...' }
/** The phone's look-up of an address has no end of its own, and the office takes a position without one. */
const longestLookUp = 10_000

const howToSwitchOn = {
  title: '系统定位已关闭',
  msg: '在“设置”里返回首页，点“隐私与安全性”，再打开“定位服务”',
  successLabel: '设置',
}

interface Wish {
  /** A reading that takes more milliseconds goes on by itself. */
  patience?: number
  withAddress?: boolean
}

/** Where the phone is, for those who take a roll call, and the way to the settings when it does not tell. */
export function usePosition({ patience, withAddress = true }: Wish = {}) {
  const place = shallowRef<Place>()
  /** The phone did not tell. */
  const isOff = ref(false)
  const reading = shallowRef<Promise<void>>()
  const isInSight = useInSight()
  let isInSettings = false

  /** What comes late counts, too: people may have stopped waiting for it. */
  async function look() {
    const found = await locate()
    place.value = found
    if (withAddress) await Promise.race([addAddress(found), pause(longestLookUp)])
  }

  async function addAddress(found: Place) {
    const address = await addressAt(found)
    if (place.value === found) place.value = { ...found, address }
  }

  function read() {
    const isNewest = () => own === reading.value
    const own: Promise<void> = look()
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
    const isOn = await isLocationOn()
    if (isOn && (await askPermission('location'))) return find()
    if (!isInSight()) return
    // iPhones open the app's own settings alone, and this switch is not among them.
    if (!isOn && device.platform === 'ios' && !(await ask(howToSwitchOn))) return
    isInSettings = true
    await showSettings(isOn ? 'app' : 'location')
  }

  onShow(() => {
    if (isInSettings) void find()
    isInSettings = false
  })

  return { place, isOff, reading, read, settle, find, switchOn }
}

export type Position = ReturnType<typeof usePosition>
