/*
 * Signs in with a phone number and an SMS code. Input is checked before anything is sent; the
 * proved family then passes through `signInByCode` to `arrive`, and a failure on that way ends in
 * one notice.
 */
import { ref } from 'vue'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { codeProblem, complain, phoneProblems, tellSent, usePhone } from '@/ui'
import { askForCode, signInByCode } from '../session'
import { codeProof } from './codeProof'
import { useArrival } from './useArrival'
import { useWechat } from './useWechat'

export function useCodeSignIn() {
  const phone = usePhone()
  const code = ref('')
  // Made once per form, so that it still knows a proved or unanswered code when people submit
  // again.
  const prove = codeProof()
  const { arrive } = useArrival({ pages: 2, asksFirstPassword: true })
  const wechat = useWechat(arrive, { onAndroid: false })

  const sendCode = () =>
    tellSent(
      async () => ((await askForCode(phone.number)) ? undefined : '该手机号未注册，请先注册'),
      '验证码发送成功',
    )

  const { run: submit, busy } = useAction(async () => {
    if (complain(...phoneProblems(phone), codeProblem(code.value))) return
    try {
      await arrive(await signInByCode(phone.number, code.value, prove))
    } catch (failure) {
      tellFailure(failure, '连接超时，稍后重试')
    }
  })

  return { phone, code, sendCode, submit, busy, wechat: wechat.isOffered, signInByWechat: wechat.signIn }
}
