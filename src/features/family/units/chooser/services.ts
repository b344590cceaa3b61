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
  return lackIn(result, wanted, syouname)
}

function lackIn(status: UnitOpenStatus | null, wanted: string | undefined, name: string) {
  const refusal = refusals.find(([service, flag, value]) => service === wanted && status?.[flag] === value)
  return refusal && name + refusal[3]
}

/** The same for the wardens' reception, which a unit can close to one family. */
export async function closedToReception({ syoufk, syouname }: ListedUnit, wanted?: string) {
  const phone = store.familyinfo.phone ?? ''
  const { result } = await api.familyphone.check_syou_open_status({ syoufk, phone })
  return result.status === '0' ? result.info || '该单位当前不可预约' : lackIn(result, wanted, syouname)
}
