import { api, type UnitOpenStatus } from '@/core/server'
import { store } from '@/core/store'
import type { ListedUnit } from '../picker/search'

const refusals: [service: string, flag: keyof UnitOpenStatus, value: string, text: string][] = [
  ['familynews', 'isupload', 'N', '尚未开通身份认证资料上传服务，请重新选择'],
  ['aiphone', 'isopen', 'N', '尚未开通视讯电话预约服务，请重新选择'],
  ['local', 'islocal', 'N', '尚未开通现场会见预约服务，请重新选择'],
  ['local', 'islocal', 'S', '现场会见预约服务已暂停'],
  ['unrelated', 'unrelatedIsopen', 'N', '尚未开通非亲属会见预约服务，请重新选择'],
  ['arraign', 'arraignIsopen', 'N', '尚未开通提审预约服务，请重新选择'],
  ['court', 'courtIsopen', 'N', '尚未开通开庭预约服务，请重新选择'],
]

/** What is said of a unit that lacks the service; nothing when it has it, or when none is wanted. */
export async function lackOf(wanted: string | undefined, { syoufk, syouname }: ListedUnit) {
  const { result } = await api.common.check_tm_syou_status({ phone: store.familyinfo.phone ?? '', syoufk })
  const refusal = refusals.find(([service, flag, value]) => service === wanted && result?.[flag] === value)
  return refusal && syouname + refusal[3]
}
