/*
 * Gathers what the card about call money shows, from requests that succeed or fail on their own.
 * What to show, the balances and the tariff are asked for at each show of the page. The deposit
 * depends on the units, so a change of these asks for it, and only where they are paid by deposit.
 * `isShown` holds the card back until the units are known and that deposit has arrived or failed.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { onShow } from '@/core/pages'
import { askServer, endpointTable, type LinkedUnit, rowsOf, tellFailure } from '@/core/server'
import { latestOnly } from '@/core/use'
import { paysByDeposit } from '@/features/family/units'
import { useDuePayment } from '@/features/money/payment'
import { type Balances, walletBalances } from './balances'
import { type Deposit, depositOf } from './deposit'
import { depositAccount } from './depositAccount'
import { type Purse, pursesOf } from './purses'
import { payIntoDeposit } from './reminders'

interface Tips {
  isShow: boolean
  syouList?: { syoufk: string; syouName: string; accountType: string }[]
}

const missing = (failure: unknown) => console.warn('A part of the money card did not arrive', failure)

/** What the family has for calls, once its `units` are known. Whatever does not arrive stays as it was. */
export function useCallMoney(units: () => readonly LinkedUnit[] | undefined, { knowsAllCodes = false } = {}) {
  const balances = shallowRef<Partial<Balances>>({})
  const deposit = shallowRef<Deposit>()
  const purses = shallowRef<readonly Purse[]>([])
  const unitNames = shallowRef<string[]>([])
  const tariff = ref('')
  const isOffered = ref(true)
  const hasDepositFailed = ref(false)

  const askWhatToShow = latestOnly(
    () => askServer<Tips | null>(endpointTable.rechargeTips),
    ({ status, result }) => {
      // An answer without status 1 or a result changes nothing, so the card stays offered as it
      // was.
      if (status !== 1 || !result) return
      isOffered.value = result.isShow
      const paidFor = rowsOf(result.syouList)
      unitNames.value = paidFor.map(({ syouName }) => syouName)
      // The accounts shown so far go in as the fallback: if the only code is an unknown one, such
      // as "9", they come back unchanged.
      purses.value = pursesOf(
        paidFor.map(({ accountType }) => accountType),
        purses.value,
        knowsAllCodes,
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
  // The units are read when the account arrives, not when it is asked for, so the sum fits the
  // units of that moment.
  const askDeposit = latestOnly(depositAccount, (account) => {
    deposit.value = depositOf(account, units() ?? [])
  })

  // Works the sum out afresh, since a booking may have lapsed since the card was drawn. When
  // nothing is due any more it gives `undefined` instead of a payment of 0, and the card still
  // gets the new deposit.
  const payDeposit = useDuePayment(
    async () => {
      // Not by `askDeposit`, which ends without an answer when the units are read anew meanwhile.
      const now = depositOf(await depositAccount(), units() ?? [])
      deposit.value = now
      return now.due ? now : undefined
    },
    ({ due, bookings }) => payIntoDeposit(due, bookings),
  )

  // Leaves out the deposit, which the watcher below asks for. Only the first failure is told to
  // people; a missing balance or tariff is just logged.
  function askAll() {
    askWhatToShow().catch(tellFailure)
    askBalances().catch(missing)
    askTariff().catch(missing)
  }
  onShow(askAll)

  const isByDeposit = computed(() => paysByDeposit(units() ?? []))
  watch(units, () => {
    if (!isByDeposit.value) return
    askDeposit().catch((failure) => {
      // Ends the wait in `awaitsDeposit`; without it, one failed request would keep the whole card
      // hidden.
      hasDepositFailed.value = true
      missing(failure)
    })
  })

  // Shown sooner, its button would turn from "top up" to "book" to "pay" under people's fingers.
  const awaitsDeposit = () => isByDeposit.value && !deposit.value && !hasDepositFailed.value
  const isShown = computed(() => Boolean(units()) && !awaitsDeposit() && isOffered.value)
  return { isShown, isByDeposit, balances, deposit, payDeposit, purses, unitNames, tariff, askAgain: askAll }
}
