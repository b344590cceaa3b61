import { ref } from 'vue'
import { events } from '@/core/events'
import { showToast, whileLoading } from '@/core/notices'
import { onShow, onUnload, openPage, useGoOn, vouched } from '@/core/pages'
import { api, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type WechatUser, wechatBinding } from '@/platform/binding'
import { device } from '@/platform/device'
import { type Entered, familyByWechat, signIn } from '../session'

const notBound = Symbol('not bound')

/** Signing in with WeChat. On iPhones the server says whether it may be offered at all. */
export function useWechat(arrive: (entered: Entered) => Promise<void>, { onAndroid = true } = {}) {
  const goOn = useGoOn()
  const isOffered = ref(onAndroid && device.platform === 'android')

  onShow(async () => {
    if (device.platform !== 'ios') return
    try {
      const { result } = await whileLoading(() => api.remit.get_note('paystate'))
      isOffered.value = result.content === 'Y'
    } catch {
      // It stays as it was: nobody misses an entry that may not be there at all.
    }
  })

  const { run: start } = useAction(async () => {
    const user = await wechatBinding().catch((failure) => void showToast(failure?.message || '登录失败'))
    if (user) await goOn(() => signInAs(user))
  })

  async function signInAs(user: WechatUser) {
    try {
      const entered = await signIn(async () => {
        const family = await familyByWechat(user.openid)
        if (!family) throw notBound
        return { family }
      })
      await arrive(entered)
    } catch (failure) {
      if (failure === notBound) await goOn(() => bindPhone(user))
      else tellFailure(failure)
    }
  }

  // Only the page that has opened the binding goes on after it, not another sign-in page beneath.
  let stopWaiting = () => {}
  onShow(() => stopWaiting())
  onUnload(() => stopWaiting())

  function bindPhone({ openid, nickname }: WechatUser) {
    stopWaiting = events.once(
      'autoLogin',
      ({ openId }) => void goOn(() => signInAs({ openid: openId, nickname })),
    )
    return openPage('pages/login/verifyPhone', vouched({ openId: openid, nickName: nickname }))
  }

  return { isOffered, signIn: start }
}
