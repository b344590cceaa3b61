import { reactive } from 'vue'
import { showToast } from '@/core/notices'
import { handBack, onLoad, openPage, relaunchHome, topRoute, useGoOn } from '@/core/pages'
import { endpointTable, http5, tellFailure, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'
import {
  ask,
  codeProblem,
  complain,
  newPasswordProblems,
  phoneProblems,
  readPrefix,
  type TypedPhone,
  usePhone,
} from '@/ui'
import { sendRegistrationCode } from '../codes'
import { credentialsHold } from '../credentials'
import { signInByPassword } from '../session'
import { useAccountChange } from '../useAccountChange'
import { registeredPhone } from './registered'

const own = 'pages/user/simple_reg/simple_reg'

interface Registration {
  account: { password: string; phone: string; verifyCode: string }
  asTyped: TypedPhone
}

export function useRegistration() {
  const phone = usePhone()
  const form = reactive({ code: '', password: '', again: '', hasAgreed: false })
  /** The account that exists already, so that a second tap does not register it again. */
  let registered: Registration | undefined
  const goOn = useGoOn()
  let type = ''
  onLoad((query) => {
    type = query.type ?? ''
    phone.typed = query.phone ?? ''
    phone.prefix = readPrefix(query.prefix)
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

  const registration = useAccountChange({
    send: ({ account }: Registration) =>
      http5(endpointTable.family_register, account, { method: 'POST' }).then(unrefused),
    holds: ({ account }) => credentialsHold(account),
    onMade(made) {
      registered = made
      store.isNewRegister = true
      return goOn(() => welcome(made))
    },
    onFailed: tellFailure,
  })

  const { run: submit, busy } = useAction(async () => {
    if (complain(...problems())) return
    const { typed, prefix, number } = phone
    if (registered?.account.phone === number) return welcome(registered)
    const account = { password: form.password, phone: number, verifyCode: form.code }
    await registration.submit({ account, asTyped: { typed, prefix } })
  })

  async function welcome(made: Registration) {
    if (type === 'wechat') return handBack(registeredPhone, made.asTyped)
    const toFaceCheck = await ask({ title: '注册成功!', msg: '可继续进行实人认证', successLabel: '实人认证' })
    await goOn(() => signInAndGoOn(made, toFaceCheck))
  }

  async function signInAndGoOn({ account }: Registration, toFaceCheck: boolean) {
    try {
      await signInByPassword(account.phone, account.password)
    } catch (failure) {
      return tellFailure(failure, '网络连接失败')
    }
    showToast('登录成功')
    await pause(500)
    await goOn(async () => {
      if (toFaceCheck) await openPage('pages/user/identification/realname_face')
      if (topRoute() === own) await relaunchHome()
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
