import type { Data } from '../../server/operations'
import { distance } from '../../world/unitServices'
import { type Unit, unit, units } from '../../world/units'

/** Where families and lawyers sit while they see an inmate: at a prison, or at an office near them. */
interface MeetingPlace extends Pick<Unit, 'name' | 'mapid' | 'address' | 'latitude' | 'longitude'> {
  id: string
  type: 'JIANYU' | 'SIFAJU' | 'SIFASUO'
  /** The code of the district, by which lawyers look for offices. */
  district?: string
}

const office = (
  id: string,
  district: string,
  name: string,
  address: string,
  latitude: number,
  longitude: number,
): MeetingPlace => ({
  id: `place-${id}`,
  name,
  type: name.endsWith('司法局') ? 'SIFAJU' : 'SIFASUO',
  mapid: `${district.slice(0, 2)}0000`,
  district,
  address,
  latitude,
  longitude,
})

const offices = [
  office('tianhe', '440106', '天河区司法局', '广州市天河区和平路30号', 23.1251, 113.3619),
  office('wushan', '440106', '五山司法所', '广州市天河区五山路12号', 23.1533, 113.3475),
  office('baiyun', '440111', '白云区司法局', '广州市白云区广园路75号', 23.1645, 113.2732),
  office('yuexiu', '440104', '越秀区司法局', '广州市越秀区惠福路6号', 23.1291, 113.2668),
  office('liwan', '440103', '荔湾区司法局', '广州市荔湾区多宝路18号', 23.1259, 113.2442),
  office('haizhu', '440105', '海珠区司法局', '广州市海珠区宝岗路41号', 23.0838, 113.3172),
  office('huadu', '440114', '新华司法所', '广州市花都区新华路9号', 23.3772, 113.2201),
  office('nanhai', '440605', '桂城司法所', '佛山市南海区桂城路23号', 23.0333, 113.1492),
  office('huicheng', '441302', '惠城区司法局', '惠州市惠城区江北路15号', 23.1114, 114.4161),
  office('chaoyang', '110105', '朝阳区司法局', '北京市朝阳区朝外街28号', 39.9215, 116.4435),
  office('panjiayuan', '110105', '潘家园司法所', '北京市朝阳区潘家园路7号', 39.8751, 116.4586),
  office('wangjing', '110105', '望京司法所', '北京市朝阳区望京街3号', 39.9959, 116.4699),
  office('haidian', '110108', '海淀区司法局', '北京市海淀区中关村路19号', 39.9593, 116.2981),
]

const prisons = () =>
  units
    .filter(({ type, remoteMeetings }) => type === 'JIANYU' && remoteMeetings !== 'nobody')
    .map((one): MeetingPlace => ({ ...one, id: one.syoufk, type: 'JIANYU' }))

/** Whoever does not tell where they are finds the offices first: there is one near everybody, but no prison. */
const places = () => [...offices, ...prisons()]

/** The name of a meeting place, or of the unit where somebody is visited in person. */
export const placeName = (id: string) => offices.find((one) => one.id === id)?.name ?? unit(id).name

export const placesOf = (district: string) => offices.filter((one) => one.district === district)

/** The nearest first. */
export function placesNear({ latitude, longitude, type, mapid, filter }: Data) {
  return places()
    .filter(
      (one) =>
        (!type || type === '%' || one.type === type) &&
        (!mapid || one.mapid === mapid) &&
        (!filter || one.name.includes(filter)),
    )
    .map((one) => ({
      syoufk: one.id,
      syouname: one.name,
      address: one.address,
      distance: distance({ latitude, longitude }, one),
    }))
    .sort((a, b) => Number(a.distance) - Number(b.distance))
}
