import { reactive, ref } from 'vue'
import { showToast } from '@/core/notices'
import { goBack, onLoad, openPage, relaunch, topRoute, useGoOn } from '@/core/pages'
import { endpointTable, http5, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { ask, codeProblem, complain, during, newPasswordProblems, pause, phoneProblems, usePhone } from '@/ui'
import { sendRegistrationCode } from '../codes'
import { signIn } from '../session'

const own = 'pages/user/simple_reg/simple_reg'

export function useRegistration() {
  const phone = usePhone()
  const form = reactive({ code: '', password: '', again: '', hasAgreed: false })
  /** The number whose account exists already, so that a second tap does not register it again. */
  const registered = ref('')
  const goOn = useGoOn()
  let type = ''
  onLoad((query) => {
    type = query.type ?? ''
  })

  const againProblems = () =>
    [
      [!form.again, '请输入确认密码'],
      [form.again !== form.password, '输入的密码与确认密码不一致'],
    ] as const

  const problems = () => [
    ...phoneProblems(phone),
    codeProblem(form.code),
    ...newPasswordProblems(form.password, '请输入密码'),
    ...againProblems(),
    [!form.hasAgreed, '请同意Tamsel用户协议和隐私协议'] as const,
  ]

  const { run: submit, busy } = useAction(async () => {
    if (complain(...problems())) return
    try {
      if (registered.value !== phone.number) await register()
    } catch (failure) {
      return tellFailure(failure, '连接超时，请稍后重试')
    }
    if (type === 'wechat') {
      showToast('注册成功!')
      return goOn(goBack)
    }
    const next = { title: '注册成功!', msg: '可继续进行实人认证', successLabel: '实人认证' }
    await signInAndGoOn(await ask(next))
  })

  async function register() {
    const account = { password: form.password, phone: phone.number, verifyCode: form.code }
    await http5(endpointTable.family_register, account, { method: 'POST', isLoading: true, mask: true })
    registered.value = phone.number
    store.isNewRegister = true
  }

  async function signInAndGoOn(toFaceCheck: boolean) {
    try {
      await during('正在登录', () => signIn(phone.number, form.password))
    } catch (failure) {
      return tellFailure(failure, '网络连接失败')
    }
    showToast('登录成功')
    await pause(500)
    await goOn(async () => {
      if (toFaceCheck) await openPage('pages/user/identification/realname_face')
      if (topRoute() === own) await relaunch('pages/index/home', { noloadExecution: 'yes' })
    })
  }

  return {
    phone,
    form,
    busy,
    submit,
    sendCode: () => sendRegistrationCode(phone.number),
    hasProblem: () => problems().some(([isWrong]) => isWrong),
    checkPassword: () => complain(...newPasswordProblems(form.password, '请输入密码')),
    checkAgain: () => complain(...againProblems()),
  }
}
