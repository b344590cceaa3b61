import { ref } from 'vue'
import { events } from '@/core/events'
import { showToast } from '@/core/notices'
import { goBack, onLoad, openPage, useGoOn } from '@/core/pages'
import { api, messageOf, type Reply } from '@/core/server'
import { useAction } from '@/core/use'
import { during, tellSent, usePhone } from '@/ui'

declare module '@/core/events' {
  interface AppEvents {
    /** A phone number was bound to a WeChat account: sign in with it. */
    autoLogin: { openId: string }
  }
}

const notRegistered = 202
const refused = 203

export function useBindPhone() {
  const phone = usePhone()
  const code = ref('')
  const goOn = useGoOn()
  let openId = ''
  onLoad((query) => {
    openId = query.openId ?? ''
  })

  const sendCode = () =>
    tellSent(
      async () => void (await api.common.send_sms_code_direct({ phone: phone.number, openId })),
      '验证码已发送',
      '发送验证码失败',
    )

  const { run: submit, busy } = useAction(async () => {
    const wish = { phone: phone.number, openId, code: code.value }
    try {
      await during('正在绑定', () => api.common.bind_wx_openid(wish))
    } catch (failure) {
      return explain(failure as Partial<Reply>)
    }
    showToast('绑定成功')
    events.emit('autoLogin', { openId })
    await goOn(goBack)
  })

  function explain(failure: Partial<Reply>) {
    if (failure.code !== notRegistered) {
      return showToast(failure.code === refused ? messageOf(failure, '绑定失败') : '绑定失败')
    }
    showToast('该手机未注册，请先注册')
    return goOn(() => openPage('pages/user/simple_reg/simple_reg', { type: 'wechat' }))
  }

  return { phone, code, sendCode, submit, busy }
}
