/*
 * Looks for an unpaid call and an owed deposit when a page loads, and keeps a reminder of each.
 * Both searches run side by side and fill their own ref, so one can show although the other fails.
 */
import { shallowRef } from 'vue'
import { onLoad } from '@/core/pages'
import { useDuePayment } from '@/features/money/payment'
import { latestCharge, owedDeposit, type Reminder, unpaidCall, walletBalances } from '@/features/money/wallet'

const unknown = (failure: unknown) => void console.warn('It is not known what the family owes', failure)

/** A call that is not paid and a deposit below zero are both called to mind before a booking. */
export function useDebts(areAskedFor: boolean) {
  const callDebt = shallowRef<Reminder>()
  const depositDebt = shallowRef<Reminder>()

  async function findCallDebt() {
    const charge = await latestCharge()
    if (charge && charge.balance < 0) callDebt.value = unpaidCall(charge, charge.consumeAcount)
  }
  const owed = async () => owedDeposit((await walletBalances()).videoDepositBalance)
  const pay = useDuePayment(owed, (debt) => debt.pay())
  async function findDepositDebt() {
    const debt = await owed()
    // The shared `pay` replaces the reminder's own; it was given `owed`, and so can look the debt
    // up anew. Without a debt the ref stays empty.
    depositDebt.value = debt && { ...debt, pay }
  }
  if (areAskedFor) onLoad(() => Promise.all([findCallDebt(), findDepositDebt()]).catch(unknown))

  return { callDebt, depositDebt }
}
