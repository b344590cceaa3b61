import { computed, ref, shallowRef, watch } from 'vue'
import { onShow } from '@/core/pages'
import { api, askServer, endpointTable, http, type LinkedUnit, tellFailure } from '@/core/server'
import { paysByDeposit } from '@/features/units'
import { type Balances, depositAccount, walletBalances } from '@/features/wallet'
import { device } from '@/platform/device'
import type { Calls } from '../portals'
import { type Deposit, depositOf } from './deposit'
import { type Purse, pursesOf } from './purses'

interface Tips {
  isShow: boolean
  syouList?: { syoufk: string; syouName: string; accountType: string }[]
}

/** iPhones show nothing about payments unless the server says so. */
async function mayPayOnIphone(unitType: Calls['unitType']) {
  if (unitType !== 'KANSOUSUO') return (await api.remit.get_note('paystate')).result.content === 'Y'
  const wish = { json: JSON.stringify({ type: 'paystate' }) }
  const { result } = await http<{ paystate: string }>(endpointTable.ifios_hkStatic, wish, { method: 'POST' })
  return result.paystate === 'Y'
}

/** What the family has for calls. Whatever does not arrive stays as it was. */
export function useMoney(unitType: Calls['unitType'], units: () => readonly LinkedUnit[]) {
  const balances = shallowRef<Partial<Balances>>({})
  const deposit = shallowRef<Deposit>()
  const purses = shallowRef<readonly Purse[]>([])
  const unitNames = shallowRef<string[]>([])
  const tariff = ref('')
  const isOffered = ref(true)
  const mayPay = ref(true)

  async function keep<T>(work: Promise<T>, take: (answer: T) => void) {
    try {
      take(await work)
    } catch (failure) {
      console.warn('A part of the money card did not arrive', failure)
    }
  }

  async function askWhatToShow() {
    try {
      const { result } = await askServer<Tips>(endpointTable.rechargeTips)
      const { isShow, syouList = [] } = result
      isOffered.value = isShow
      unitNames.value = syouList.map(({ syouName }) => syouName)
      purses.value = pursesOf(
        syouList.map(({ accountType }) => accountType),
        purses.value,
      )
    } catch (failure) {
      tellFailure(failure, '连接超时，请稍后重试')
    }
  }

  onShow(() => {
    void askWhatToShow()
    void keep(walletBalances(), (answer) => {
      balances.value = answer
    })
    void keep(
      askServer<string>(endpointTable.getTipsMsg, {}, { by: 'http2', method: 'GET' }),
      ({ result }) => {
        tariff.value = result ?? ''
      },
    )
    if (device.platform === 'ios') {
      void keep(mayPayOnIphone(unitType), (answer) => {
        mayPay.value = answer
      })
    }
  })

  watch(units, (linked) => {
    if (!paysByDeposit(linked)) return
    void keep(depositAccount(), (account) => {
      deposit.value = depositOf(account, linked)
    })
  })

  const isShown = computed(() => isOffered.value && mayPay.value)
  return { isShown, balances, deposit, purses, unitNames, tariff }
}
