import { computed, reactive } from 'vue'
import { isPassword } from '@/core/format'
import { relaunch } from '@/core/pages'
import { http5, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { codeProblem, complain, during, newPasswordProblems, phoneProblems, usePhone } from '@/ui'
import { sendRecoveryCode } from '../codes'
import { endpoints } from '../endpoints'

const setNewPassword = (data: { password: string; phone: string; verifyCode: string }) =>
  http5(endpoints.forgetPwd, data, { method: 'POST' }, store.familyinfo.id)

export function useRecovery() {
  const phone = usePhone()
  const form = reactive({ code: '', password: '' })
  const passwordProblems = () => newPasswordProblems(form.password, '请输入新密码')

  const { run: submit, busy } = useAction(async () => {
    if (complain(...phoneProblems(phone), codeProblem(form.code), ...passwordProblems())) return
    const data = { password: form.password, phone: phone.number, verifyCode: form.code }
    try {
      await during('正在提交', () => setNewPassword(data))
    } catch (failure) {
      return tellFailure(failure, '连接超时，请稍后重试')
    }
    await relaunch('pages/login/find-success')
  })

  return {
    phone,
    form,
    isReady: computed(() => phone.isValid && isPassword(form.password)),
    busy,
    submit,
    sendCode: () => sendRecoveryCode(phone.number),
    checkPassword: () => complain(...passwordProblems()),
  }
}
