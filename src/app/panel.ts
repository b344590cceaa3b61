import { openPage, relaunchHome } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { keptForFamily, store } from '@/core/store'
import { askForCode, signInByCode, signInByPassword } from '@/features/account'
import { onPhone } from '@/platform/device'
import { initMeeting } from '@/platform/meetingPlugin'
import { showSettings } from '@/platform/permissions'

/** The code that the stand-in server sends to everybody. */
const everyCode = '123456'

/** The panel beside the phone, which only the stand-in server has, signs in with its demo accounts and chooses inmates. */
export function followPanel() {
  if (onPhone) return
  window.addEventListener('sandbox:sign-in', async (event) => {
    event.preventDefault()
    const { phone, password } = (event as CustomEvent<{ phone: string; password: string }>).detail
    try {
      if (password) await signInByPassword(phone, password)
      else await askForCode(phone).then(() => signInByCode(phone, everyCode))
      await relaunchHome()
    } catch (failure) {
      tellFailure(failure, '登录失败')
    }
  })
  window.addEventListener('sandbox:settings', (event) => {
    event.preventDefault()
    void showSettings()
  })
  window.addEventListener('sandbox:visitor', (event) => {
    if (!store.familyinfo.id) return
    event.preventDefault()
    const { phone: username = '', name = '' } = store.familyinfo
    void initMeeting({ server: 'stand-in', username, name, devno: '', password: '' })
  })
  window.addEventListener('sandbox:inmate', (event) => {
    event.preventDefault()
    store.perinfo = [(event as CustomEvent).detail]
    void openPage('pages/myPackage/public-routine/public-routine')
  })
  window.addEventListener('sandbox:plan-refund', (event) => {
    event.preventDefault()
    keptForFamily('refundData').write((event as CustomEvent).detail)
    void openPage('pages/familyMessage/remarks/components/unit-master/Refunds/refunds-apply-month')
  })
}
