/*
 * Brings together the charge of an ended call, its wording, the payment of a debt, the rating and
 * the way out. `useCallOutcome` asks for the charge each time the page is shown, and `texts`
 * follows from the charge and the tip, whichever arrives last. Paying fetches the charge anew
 * before it chooses a page. Wardens' calls have their own endpoint, get no tip, always lead to a
 * top-up and are the only ones rated.
 */
import { computed, ref } from 'vue'
import { numFilter } from '@/core/format'
import { onLoad, openPage, relaunchHome } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { useDuePayment } from '@/features/money/payment'
import { type CostInfo, fetchCostInfo, serviceTip } from '@/features/money/wallet'
import { payDebt } from '../debt'
import { leaveCall } from '../leaveCall'
import { type EndedCall, useCallOutcome } from '../useCallOutcome'
import { feeTexts, type PaidCallKind } from './feeTexts'

const tries = 3
const betweenTries = 200
const ratingWords = ['非常差', '差', '一般', '好', '非常好']

async function fetchWardenFee(call: EndedCall) {
  // `type` and `pattern` come after the spread, so they win over fields of the same name in
  // `call`.
  const wish = { ...call, type: '1', pattern: 'platform' }
  return (await askServer<CostInfo | null>(endpointTable.getWardenCallRecord, wish)).result ?? undefined
}

/**
 * `left` includes the present attempt: with 3 tries there are two pauses of 200 ms, and the third
 * failure goes to the caller.
 */
async function insist<Answer>(ask: () => Promise<Answer>, left = tries): Promise<Answer> {
  try {
    return await ask()
  } catch (failure) {
    if (left === 1) throw failure
    await pause(betweenTries)
    return insist(ask, left - 1)
  }
}

/** What a call has cost, where it is paid, and the way on. */
export function useCallFee(kind: PaidCallKind) {
  const isWarden = kind === 'warden'
  const tip = ref('')
  // Starts at 5, the best rating. Stars run from 1 to 5 and the words from index 0, hence the `-
  // 1` in `finish`.
  const stars = ref(ratingWords.length)
  let recordsId: string | undefined

  const {
    outcome: charge,
    state,
    askAgain,
    renew,
  } = useCallOutcome(async (call) => {
    recordsId = call.recordId
    const found = await insist(() => (isWarden ? fetchWardenFee(call) : fetchCostInfo(call)))
    // An empty answer becomes a failure, so the page shows "failed" and not an answered call
    // without a charge. It is thrown outside `insist`, so it is not tried again there.
    if (!found) throw new Error('The call has no charge')
    return found
  })
  onLoad(async () => {
    if (!isWarden) tip.value = await serviceTip('5')
  })
  const texts = computed(() => charge.value && feeTexts(charge.value, kind, tip.value))

  const pay = useDuePayment(
    async () => {
      // The debt may have been paid since the page was shown, so the balance is read again, and
      // one that is no longer negative yields nothing to pay.
      await renew()
      return charge.value && charge.value.balance < 0 ? charge.value : undefined
    },
    (owed) => {
      // The top-up page gets a signed balance for a warden's call, "-4.20", and the plain debt
      // "4.20" for others.
      const yue = numFilter(isWarden ? owed.balance : -owed.balance)
      const topUp = () => openPage('pages/aiphone/balance', { yue })
      return isWarden ? topUp() : payDebt(owed, topUp)
    },
  )

  const leave = () => leaveCall(() => relaunchHome({ pop: 'yes' }))

  function finish() {
    const rating = {
      recordsId,
      userId: store.familyinfo.id,
      content: ratingWords[stars.value - 1],
      star: stars.value,
    }
    // Not awaited: people leave at once, and a lost rating is only logged.
    if (isWarden)
      askServer(endpointTable.insert_rate, rating).catch((failure) =>
        console.warn('The rating did not arrive', failure),
      )
    return leave()
  }

  return { charge, texts, state, stars, askAgain, pay, finish, leave }
}
