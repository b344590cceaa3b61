/*
 * Ties together what a withdrawal page needs: the allowance, the binding, the identity steps and
 * the sending. Both records are loaded whenever the page is shown, and `balance` and `isPossible`
 * follow from them. `tixian` is handed to `useIdentitySteps` as the step after the last check; it
 * loads both records again, compares them with what was on the screen, and submits only if they
 * agree and no rule is broken.
 */
import { computed, onMounted, ref } from 'vue'
import { numFilter } from '@/core/format'
import { whileLoading } from '@/core/notices'
import { goBack, onShow, openPage } from '@/core/pages'
import { useRecord } from '@/core/use'
import { balanceOf } from '@/features/money/wallet'
import { ask, complain, inform, popupAlter, useSending } from '@/ui'
import { getBindingStatus } from '../alipay/binding'
import { useIdentitySteps } from './useIdentitySteps'
import type { WithdrawalKind } from './withdrawalKinds'
import { getRemainTime, withdrawalProblems, withdrawals } from './withdrawals'

const question = { title: '温馨提示', cancelLabel: '取消提现', successLabel: '继续提现' }
const advice = '请点击【我的】-【账号安全】-【关联账号】解绑支付宝账号，解绑后重新绑定支付宝再发起提现。'

/** The whole balance of one account goes to the bound Alipay account. */
export function useWithdrawal(kind: WithdrawalKind) {
  const { walletType, warning } = kind
  const allowance = useRecord(getRemainTime, { otherwise: '连接超时,请稍后重试' })
  const binding = useRecord(getBindingStatus, { otherwise: '网络连接失败 !' })
  onShow(() => Promise.all([allowance.load(), binding.load()]))

  const balance = computed(() => allowance.record.value && balanceOf(allowance.record.value, walletType))
  // Before the allowance arrives `balance` is undefined, which `Number` turns into NaN; NaN is not
  // above 0, so nothing can be withdrawn yet.
  const isPossible = computed(
    () => Number(balance.value) > 0 && (binding.record.value?.alipayStatus ?? '0') !== '0',
  )

  /** What was shown may have left the account, or may be why the server said no. */
  function readAgain() {
    allowance.clear()
    return allowance.load()
  }

  const isDone = ref(false)
  const sending = useSending(withdrawals, {
    what: '提现',
    name: ({ amount }) => `${numFilter(amount)}元`,
    check: '查看提现记录',
    describe: (_, { amount }) => `${numFilter(amount)}元的提现申请已提交`,
    show: () => openPage('pages/cashOut/record'),
    onMade() {
      isDone.value = true
      return readAgain()
    },
    onNotMade: readAgain,
    onRefused: (reason) =>
      popupAlter.show({
        title: '温馨提示',
        msg: `${reason}\n\n${advice}`,
        cancelLabel: null,
        successLabel: '关闭',
      }),
  })

  /** Few withdrawals are allowed, and this one goes to whatever account is bound by now, perhaps on another phone. */
  async function isAsShown() {
    const records = () => [allowance.record.value, binding.record.value]
    const shown = () => [balance.value, binding.record.value?.logonId].join()
    // Both snapshots have to be taken before the records are loaded again. The first is compared
    // by reference, to notice a record that was not replaced; the second by its text, to notice
    // values that differ.
    const [before, seen] = [records(), shown()]
    await whileLoading(() => Promise.all([allowance.load(), binding.load()]))
    // Without an answer the old one stays, and people have been told.
    if (records().some((now, at) => now === before[at])) return false
    // If 50 has meanwhile become 30, "50,abc" no longer equals "30,abc", and the person has to
    // look again and start anew.
    if (shown() === seen) return true
    inform('余额或支付宝账号刚刚有变化，请核对后再提现。')
    return false
  }

  async function tixian() {
    if (!warning && !(await ask({ ...question, msg: '您的余额可使用平台信件服务，是否保留使用？' }))) return
    if (!(await isAsShown())) return
    // Read only after `isAsShown`, so the rules and the amount sent both rest on the record that
    // has just been loaded.
    const known = allowance.record.value
    if (!known || complain(...withdrawalProblems(known, kind))) return
    await sending.submit({ amount: balanceOf(known, walletType), walletType })
  }

  onMounted(() => warning && popupAlter.show({ ...question, msg: warning, cancel: () => goBack() }))

  return { allowance, binding, balance, isPossible, isDone, steps: useIdentitySteps(tixian), ...sending }
}
