import { computed, reactive } from 'vue'
import { isPassword } from '@/core/format'
import { relaunch, useGoOn, useInSight, vouched } from '@/core/pages'
import { askServer, tellFailure, unrefused } from '@/core/server'
import { useAction } from '@/core/use'
import { codeProblem, complain, newPasswordProblems, phoneProblems, usePhone } from '@/ui'
import { sendRecoveryCode } from '../codes'
import { credentialsHold } from '../credentials'
import { endpoints } from '../endpoints'
import { useAccountChange } from '../useAccountChange'

interface Recovery {
  password: string
  phone: string
  verifyCode: string
}

export function useRecovery() {
  const phone = usePhone()
  const form = reactive({ code: '', password: '' })
  const passwordProblems = () => newPasswordProblems(form.password, '请输入新密码')
  const goOn = useGoOn()
  const isInSight = useInSight()

  const recovery = useAccountChange({
    prompt: '正在提交',
    send: (wish: Recovery) => askServer(endpoints.forgetPwd, wish).then(unrefused),
    // Whoever has left may be trying passwords by now, and needs the few tries that there are.
    holds: async (wish) => (isInSight() ? credentialsHold(wish) : undefined),
    onMade: () => goOn(() => relaunch('pages/login/find-success', vouched())),
    onFailed: tellFailure,
  })

  const { run: submit, busy } = useAction(async () => {
    if (complain(...phoneProblems(phone), codeProblem(form.code), ...passwordProblems())) return
    await recovery.submit({ password: form.password, phone: phone.number, verifyCode: form.code })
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
