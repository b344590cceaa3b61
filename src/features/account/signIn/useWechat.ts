import { ref } from 'vue'
import { events } from '@/core/events'
import { showToast, whileLoading } from '@/core/notices'
import { onShow, onUnload, openPage } from '@/core/pages'
import { api, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type WechatUser, wechatBinding } from '@/platform/binding'
import { device } from '@/platform/device'
import { during } from '@/ui'
import { type Entered, enter, familyByWechat } from '../session'

/** Signing in with WeChat. On iPhones the server says whether it may be offered at all. */
export function useWechat(arrive: (entered: Entered) => Promise<void>, { onAndroid = true } = {}) {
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

  const { run: signIn } = useAction(async () => {
    const user = await wechatBinding().catch((failure) => void showToast(failure?.message || '登录失败'))
    if (user) await signInAs(user)
  })

  async function signInAs(user: WechatUser) {
    try {
      const entered = await during('正在登录', async () => {
        const family = await familyByWechat(user.openid)
        return family && enter(family)
      })
      await (entered ? arrive(entered) : bindPhone(user))
    } catch (failure) {
      tellFailure(failure, '连接超时，请稍后重试')
    }
  }

  // Only the page that has opened the binding goes on after it, not another sign-in page beneath.
  let stopWaiting = () => {}
  onShow(() => stopWaiting())
  onUnload(() => stopWaiting())

  function bindPhone({ openid, nickname }: WechatUser) {
    stopWaiting = events.once('autoLogin', ({ openId }) => void signInAs({ openid: openId, nickname }))
    return openPage('pages/login/verifyPhone', { openId: openid, nickName: nickname })
  }

  return { isOffered, signIn }
}
