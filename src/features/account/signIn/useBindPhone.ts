/*
 * Ties a phone number to a WeChat account by means of an SMS code. The page's query brings the
 * `openId`, which goes into the code request, the binding and the lookup after a lost answer. A
 * binding that is made is announced by an event before the page closes; a number without an
 * account leads to registration, whose result comes back into the same form.
 */
import { ref } from 'vue'
import { events } from '@/core/events'
import { showToast } from '@/core/notices'
import { goBack, onChosen, onLoad, openPage, useGoOn } from '@/core/pages'
import { api, messageOf, type Reply } from '@/core/server'
import { useAction } from '@/core/use'
import { tellSent, usePhone } from '@/ui'
import { registeredPhone } from '../register/registered'
import { familyByWechat } from '../session'
import { useAccountChange } from '../useAccountChange'

declare module '@/core/events' {
  interface AppEvents {
    /** A phone number was bound to a WeChat account: sign in with it. */
    autoLogin: { openId: string }
  }
}

const notRegistered = 202
const refused = 203

interface Binding {
  phone: string
  openId: string
  code: string
}

/**
 * Looks the binding up by asking which family the account signs in. An unbound account or another
 * number gives false; a failed lookup gives undefined, meaning that it cannot be told.
 */
const isBound = ({ openId, phone }: Binding) =>
  familyByWechat(openId).then(
    (family) => family?.phone === phone,
    () => undefined,
  )

export function useBindPhone() {
  const phone = usePhone()
  const code = ref('')
  const goOn = useGoOn()
  let openId = ''
  onLoad((query) => {
    openId = query.openId ?? ''
  })

  /** Grows when the code that was sent no longer works, so that a new one can be had at once. */
  const round = ref(0)
  onChosen(registeredPhone, (registered) => {
    Object.assign(phone, registered)
    code.value = ''
    round.value++
    showToast('注册成功，请重新获取验证码完成绑定', { duration: 4000 })
  })

  const sendCode = () =>
    tellSent(
      async () => void (await api.common.send_sms_code_direct({ phone: phone.number, openId })),
      '验证码已发送',
      '发送验证码失败',
    )

  const binding = useAccountChange({
    prompt: '正在绑定',
    send: (wish: Binding) => api.common.bind_wx_openid(wish),
    holds: isBound,
    onMade: () =>
      goOn(() => {
        showToast('绑定成功')
        // This must come before `goBack`: the page beneath stops listening for the event as soon
        // as it is shown again.
        events.emit('autoLogin', { openId })
        return goBack()
      }),
    onFailed: (failure) => goOn(() => explain(failure as Partial<Reply>)),
  })
  const { run: submit, busy } = useAction(() =>
    binding.submit({ phone: phone.number, openId, code: code.value }),
  )

  function explain(failure: Partial<Reply>) {
    // Just the code 203 lets the server's own words through; other failures, such as a timeout,
    // get the general text.
    if (failure.code !== notRegistered) {
      return showToast(failure.code === refused ? messageOf(failure, '绑定失败') : '绑定失败')
    }
    showToast('该手机未注册，请先注册')
    return openPage('pages/user/simple_reg/simple_reg', {
      type: 'wechat',
      phone: phone.typed,
      prefix: phone.prefix,
    })
  }

  return { phone, code, round, sendCode, submit, busy }
}
