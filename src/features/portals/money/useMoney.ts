/*
 * Gathers what the money card shows: balances, deposit, accounts, unit names and tariff. Each part
 * has its own request and its own ref, so one failure leaves the others alone. Most are asked for
 * at each showing, but the deposit waits for the units, which tell whether it is needed. `isShown`
 * joins the conditions under which the card may appear.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { onShow } from '@/core/pages'
import { api, askServer, endpointTable, http, type LinkedUnit, tellFailure } from '@/core/server'
import { latestOnly } from '@/core/use'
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

/**
 * For parts the card can do without: the failure is logged and people are not told.
 */
const missing = (failure: unknown) => console.warn('A part of the money card did not arrive', failure)

/** What the family has for calls. Whatever does not arrive stays as it was. */
export function useMoney(unitType: Calls['unitType'], units: () => readonly LinkedUnit[] | undefined) {
  const balances = shallowRef<Partial<Balances>>({})
  const deposit = shallowRef<Deposit>()
  const purses = shallowRef<readonly Purse[]>([])
  const unitNames = shallowRef<string[]>([])
  const tariff = ref('')
  // Both flags start as true, so a request that fails at first does not hide the card.
  const isOffered = ref(true)
  const mayPay = ref(true)
  // Without this flag a failed request would keep the card hidden, since `awaitsDeposit` would go
  // on waiting.
  const hasDepositFailed = ref(false)

  const askWhatToShow = latestOnly(
    () => askServer<Tips>(endpointTable.rechargeTips),
    ({ result: { isShow, syouList = [] } }) => {
      isOffered.value = isShow
      unitNames.value = syouList.map(({ syouName }) => syouName)
      // The current accounts are handed in as the fallback, so codes that are all unknown change
      // nothing.
      purses.value = pursesOf(
        syouList.map(({ accountType }) => accountType),
        purses.value,
      )
    },
  )
  const askBalances = latestOnly(walletBalances, (answer) => {
    balances.value = answer
  })
  const askTariff = latestOnly(
    () => askServer<string>(endpointTable.getTipsMsg, {}, { by: 'http2', method: 'GET' }),
    ({ result }) => {
      tariff.value = result ?? ''
    },
  )
  const askIphoneRule = latestOnly(mayPayOnIphone, (answer) => {
    mayPay.value = answer
  })
  // The units are read when the account arrives, not when it is asked for. With deposits of 50 and
  // 100 wanted, 30 usable and no booking waiting or held, 100 - 30 = 70 is due.
  const askDeposit = latestOnly(depositAccount, (account) => {
    deposit.value = depositOf(account, units() ?? [])
  })

  // Only the first failure is shown to people; it is the request that decides whether the card is
  // offered.
  onShow(() => {
    askWhatToShow().catch((failure) => tellFailure(failure, '连接超时，请稍后重试'))
    askBalances().catch(missing)
    askTariff().catch(missing)
    if (device.platform === 'ios') askIphoneRule(unitType).catch(missing)
  })

  const isByDeposit = computed(() => paysByDeposit(units() ?? []))
  // Runs when `units` gives a new value, and asks nothing if none of the payment goes by deposit.
  watch(units, () => {
    if (!isByDeposit.value) return
    askDeposit().catch((failure) => {
      hasDepositFailed.value = true
      missing(failure)
    })
  })

  // Shown sooner, its button would turn from "top up" to "book" to "pay" under people's fingers.
  const awaitsDeposit = () => isByDeposit.value && !deposit.value && !hasDepositFailed.value
  // Undefined units mean that they are not known yet and hide the card; an empty list does not.
  const isShown = computed(() => Boolean(units()) && !awaitsDeposit() && isOffered.value && mayPay.value)
  return { isShown, isByDeposit, balances, deposit, purses, unitNames, tariff }
}
