import { orElse, whileLoading } from '@/core/notices'
import { openPage, openPath } from '@/core/pages'
import { askAccepted, askServer, endpointTable, type Received, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { isUnpaid, latestCharge, unpaidCall } from '@/features/money/wallet'
import type { Question } from '../../questions/useQuestions'
import { type Home, tellAtHome, unnoticed } from '../home'
import LowBalanceDialog from './LowBalanceDialog.vue'
import { moneyQuestion } from './moneyQuestion'

/** The start ends here unless nothing is owed. */
export async function checkUnpaidCall({ own, remind }: Home) {
  async function find() {
    const charge = await own(latestCharge())
    const owed = Number(charge?.oweAmount) || undefined
    if (!charge || !(owed || isUnpaid(charge))) return undefined
    return moneyQuestion(unpaidCall(charge, owed, { callRecordsId: charge.callRecordsId }))
  }
  const isOwed = await remind(find, () => {
    store.qdpop = true
  }).catch(unnoticed)
  return isOwed === false ? undefined : 'end'
}

interface LowBalance {
  /** Empty when there is nothing to say. */
  msg?: string
  accountType?: string[]
  callRecords?: number
  showPop?: number
}

/** The picture is for families that have been called, and whose calls are what the money is missing for. */
const hasPicture = ({ accountType, callRecords = 0, showPop }: Received<LowBalance>) =>
  rowsOf(accountType).join() !== 'LETTER' && callRecords > 0 && showPop === 1

async function openTopUp(goOn: Home['goOn']) {
  const wish = { type: 'minimum_balance_scheme_fz' }
  const find = () => askServer<{ content?: string }[] | null>(endpointTable.syCodeList, wish)
  const path = (await whileLoading(find).catch(orElse(undefined)))?.result?.[0]?.content
  await goOn(() => (path && openPath(path)) || openPage('pages/aiphone/balance'))
}

/** The start ends here when the server cannot say. */
export async function remindOfBalance({ own, goOn, find, remind }: Home) {
  async function findLow(): Promise<Question | undefined> {
    const low = (await find<LowBalance>(endpointTable.insufficientBalance)) ?? {}
    store.isRemind_pay = low.msg ?? ''
    if (!low.msg) return undefined
    return { rank: 'money', view: LowBalanceDialog, props: { text: low.msg, hasPicture: hasPicture(low) } }
  }
  try {
    const tips = await own(askAccepted<{ isShow?: boolean } | null>(endpointTable.rechargeTips))
    if (tips?.isShow) await remind(findLow, (isYes) => isYes && openTopUp(goOn).catch(unnoticed))
    return undefined
  } catch (failure) {
    tellAtHome(failure)
    return 'end'
  }
}
