/*
 * Signs in with a phone number and password, or through WeChat, once the agreement is accepted
 * where the page asks for it. A refusal that reports a lock starts the countdown in `lock`, and
 * while that runs `submit` sends nothing. Both ways in end in the same `arrive`.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { type Reply, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { complain, phoneProblems, usePhone } from '@/ui'
import { signInByPassword } from '../session'
import { useArrival } from './useArrival'
import { type LockReply, useLock } from './useLock'
import { useWechat } from './useWechat'

const noPassword = 2
const locked = 3
type Refusal = Partial<Reply<LockReply & { message?: string }>>

export function usePasswordSignIn(asksAgreement: boolean) {
  const phone = usePhone()
  const password = ref('')
  // A page that does not ask starts out as agreed, so `isRefused` lets it pass.
  const hasAgreed = ref(!asksAgreement)
  const lock = useLock()
  const { type, arrive } = useArrival({ pages: 1, pop: 'no' })
  const wechat = useWechat(arrive)

  const isRefused = () => complain([!hasAgreed.value, '请同意用户协议和隐私协议'])

  const { run: submit, busy } = useAction(async () => {
    if (isRefused()) return
    if (lock.isLocked) {
      // Brings the notice back if it was closed during the countdown.
      lock.isTold = true
      return
    }
    if (complain(...phoneProblems(phone), [!password.value.trim(), '请输入密码'])) return
    try {
      await arrive(await signInByPassword(phone.number, password.value))
    } catch (failure) {
      explain(failure as Refusal)
    }
  })

  function explain(failure: Refusal) {
    if (failure.code === locked) lock.begin(failure.result)
    else if (failure.code === noPassword) showToast('请使用验证码登录，该账号未设置登录密码！')
    else tellFailure(failure, failure.result?.message)
  }

  return {
    phone,
    password,
    hasAgreed,
    busy,
    submit,
    lock,
    type,
    wechat: wechat.isOffered,
    // `isRefused` answers true after its complaint, which keeps WeChat from being started.
    signInByWechat: () => isRefused() || wechat.signIn(),
  }
}
