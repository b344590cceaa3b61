import { refuse } from '../server/operations'
import { state } from '../server/state'

export interface Unit {
  syoufk: string
  name: string
  type: 'JIANYU' | 'JIEDUSUO' | 'KANSOUSUO' | 'SIFASUO'
  /** Province, by the id of the province table. */
  mapid: string
  address: string
  latitude: number
  longitude: number
  phone: string
  /** How visits and calls are paid. */
  payMode: 'prePayment' | 'postPayment' | 'deposit'
  depositAmount: number
  /** "AUTO": what is left of a deposit comes back without an application, after so many working days. */
  depositRefundType: 'AUTO' | 'APPLY'
  depositDrawTime: number
  /** "Y" open, "W" pending, "N" not open. */
  isopen: 'Y' | 'W' | 'N'
  /** The services it offers, by the names that the unit pickers ask for. */
  services: string[]
  /** Shown before a booking goes on; may hold markup. */
  reminder: string
  /** The signed-in member must be the one who takes the call. */
  callerJoins: boolean
}

const usual: Omit<Unit, 'syoufk' | 'name' | 'type' | 'address' | 'latitude' | 'longitude'> = {
  mapid: '440000',
  phone: '020-88886666',
  payMode: 'prePayment',
  depositAmount: 0,
  depositRefundType: 'AUTO',
  depositDrawTime: 3,
  isopen: 'Y',
  services: ['phoneService', 'jyHkService', 'ycService'],
  reminder: '',
  callerJoins: false,
}

export const units = state<Unit[]>('units', () => [
  {
    ...usual,
    syoufk: 'jy-qingshan',
    name: '青山监狱',
    type: 'JIANYU',
    address: '广东省广州市白云区青山路8号',
    latitude: 23.2312,
    longitude: 113.2744,
    reminder: '<p>每月可预约<b>五次</b>视讯电话，请在预约时间前十分钟保持手机畅通。</p>',
    callerJoins: true,
  },
  {
    ...usual,
    syoufk: 'jy-linjiang',
    name: '临江监狱',
    type: 'JIANYU',
    address: '广东省佛山市三水区临江大道66号',
    latitude: 23.1557,
    longitude: 112.8967,
    payMode: 'deposit',
    depositAmount: 20,
  },
  {
    ...usual,
    syoufk: 'jy-beihu',
    name: '北湖监狱',
    type: 'JIANYU',
    mapid: '330000',
    address: '浙江省杭州市余杭区北湖街18号',
    latitude: 30.3915,
    longitude: 119.9604,
    payMode: 'postPayment',
  },
  {
    ...usual,
    syoufk: 'jy-dongling',
    name: '东岭监狱',
    type: 'JIANYU',
    address: '广东省惠州市惠城区东岭路2号',
    latitude: 23.1115,
    longitude: 114.4161,
    isopen: 'N',
  },
  {
    ...usual,
    syoufk: 'jd-chunhui',
    name: '春晖强制隔离戒毒所',
    type: 'JIEDUSUO',
    address: '广东省广州市花都区春晖路31号',
    latitude: 23.4037,
    longitude: 113.2203,
  },
  {
    ...usual,
    syoufk: 'ks-chengdong',
    name: '城东看守所',
    type: 'KANSOUSUO',
    address: '广东省广州市天河区城东路120号',
    latitude: 23.1649,
    longitude: 113.4012,
  },
  {
    ...usual,
    syoufk: 'sf-hexi',
    name: '河西司法所',
    type: 'SIFASUO',
    address: '广东省广州市荔湾区河西街5号',
    latitude: 23.1254,
    longitude: 113.2427,
  },
])

/** The unit with this id; a request for one that does not exist is refused. */
export function unit(syoufk: string) {
  const found = units.find((one) => one.syoufk === syoufk)
  if (!found) throw refuse('未查询到该单位')
  return found
}

/** The address of a unit's own server, to which the app then talks directly. */
export const unitServer = (server: string, { syoufk }: Unit) => `${server}unit/${syoufk}/`
