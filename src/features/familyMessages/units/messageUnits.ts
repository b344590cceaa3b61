import { askResult, askRows, endpointTable } from '@/core/server'
import type { ListedUnit } from '@/features/family/units'
import { chooseDefaultUnit, listMessageUnits, type MessageUnit } from '../service'

/** Every unit that has opened the service. */
export const listOpenUnits = () => askRows<MessageUnit>(endpointTable.query_Syou, { status: '1' })

const notOpen = '该单位未开通Merivane服务'

/** Why nothing can be sent to a unit. Some openers want it only counted among those that have opened the service. */
export async function lackOfMessages({ syoufk, syouname: syouName }: ListedUnit, isCounted: boolean) {
  if (isCounted) {
    const query = { syoufk, status: '1', syouName }
    const found = await askResult<{ count?: number } | null>(endpointTable.query_openo_syou, query)
    return Number(found?.count ?? 0) < 1 ? notOpen : undefined
  }
  const detail = await askResult<{ status: string; unopenedTip?: string } | null>(
    endpointTable.familyMessageSyouDetail,
    { syoufk },
  )
  return String(detail?.status) === '1' ? undefined : detail?.unopenedTip || notOpen
}

/** From now on the family writes to this unit, which it has just linked. */
export async function makeDefault(syoufk: string) {
  const unit = (await listMessageUnits()).find((one) => one.syoufk === syoufk)
  if (!unit) throw { message: '单位已关联，请过一会儿再设为默认单位' }
  return chooseDefaultUnit(unit)
}
