/*
 * Gives a fixed position, or throws while the location switch is off, and a fixed address that
 * ignores the switch.
 */
import type { Address, Place } from '../location'
import { isAllowed } from './settings'

/** The simulated phone stands in Guangzhou. */
export function position(): Place {
  if (!isAllowed('location')) throw new Error('手机定位服务被关闭')
  return { longitude: 113.2644, latitude: 23.1291 }
}

export const address: Address = {
  province: '广东省',
  city: '广州市',
  district: '越秀区',
  street: '府前路',
  streetNum: '1号',
}
