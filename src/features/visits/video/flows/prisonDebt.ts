import { numFilter } from '@/core/format'
import { openPage } from '@/core/pages'
import { api, askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { depositAccount, depositWanted, isWorthPaying, type Reminder } from '@/features/money/wallet'

/** What a prison wants paid before it takes another booking, by the way its calls are paid. */
export async function findDebt(syoufk: string) {
  const { result } = await api.familyphone.get_syou_list_by_id({ syoufk, menuTypes: ['phoneService'] })
  if (result.payMode === 'deposit') return unpaidDeposit()
  if (result.payMode === 'prePayment') return lowBalance(syoufk)
  if (result.payMode === 'postPayment') return undefined
  throw { message: '该单位当前不可预约' }
}

async function unpaidDeposit(): Promise<Reminder | undefined> {
  const { appointList: waiting = [] } = await depositAccount()
  // What is about to lapse is given back at once.
  giveBack(waiting.filter((booking) => !isWorthPaying(booking)).map(({ id }) => id))
  const first = waiting.find(isWorthPaying)
  return (
    first && {
      ...depositWanted(first.perinfoname),
      button: '立即支付',
      pay: () => openPage('pages/meetingPackage/video_meeting/video_detail', { recordId: first.id }),
    }
  )
}

function giveBack(ids: string[]) {
  if (!ids.length) return
  api.videomeeting
    .cancel_meeting_time_out({ ids, creuser: store.familyinfo.id ?? '' })
    .catch((failure) =>
      console.warn('Lapsed bookings were not given back; the server does it by itself', failure),
    )
}

interface Balance {
  isRemind?: string
  balance?: number | string
  tips?: string
  minWallet?: number | string | null
}

async function lowBalance(syoufk: string): Promise<Reminder | undefined> {
  const { result } = await askServer<Balance | null>(
    endpointTable.isRemindRecharge,
    { id: syoufk },
    { method: 'GET' },
  )
  if (result?.isRemind !== 'yes') return undefined
  const { balance, minWallet, tips } = result
  const isLow = minWallet == null ? '不足' : `低于${minWallet}元`
  return {
    title: '可用余额',
    amount: numFilter(balance),
    lines: [tips || `提示:监所已开始收费,您的余额${isLow}无法正常接通视讯电话，请立刻充值`],
    button: '立即充值',
    pay: () => openPage('pages/aiphone/balance', { accountType: '' }),
  }
}
