/*
 * Binds an Alipay account in one pass: the typed details are checked, the server answers with a
 * `verifyId` and a URL, the platform turns that URL into an `authCode`, and code and `verifyId`
 * are submitted together through `verifications`. The two result pages are opened from the
 * callbacks of `useSending`, not from `bind` itself.
 */
import { reactive } from 'vue'
import { isIdCard, tidyIdCard } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { openPage, useInSight, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { zfbBindingAutoCode } from '@/platform/binding'
import { complain, useLeaving, useSending } from '@/ui'
import { getAuthCode, verifications } from './binding'

export function useBindAlipay() {
  const form = reactive({ name: '', logonId: '', idCard: '' })
  const isInSight = useInSight()

  const sending = useSending(verifications, {
    what: '绑定',
    describe: (_, { logonId }) => `支付宝账号${logonId}已绑定`,
    isEnough: ({ logonId }, _, wish) => logonId === wish?.logonId,
    onMade: () => openPage('pages/cashOut/success', vouched()),
    // The server has looked at the authorisation, and it is somebody else's.
    onRefused: (reason, { code, status }) =>
      code === 200 || status ? openPage('pages/cashOut/error', vouched()) : showToast(reason),
  })

  useLeaving(() => !sending.busy.value && !sending.isUnclear.value && Object.values(form).some(Boolean))

  const { run: bind, busy: isBinding } = useAction(async () => {
    // The tidied number goes back into the form, so the field shows exactly what is checked and
    // sent.
    form.idCard = tidyIdCard(form.idCard)
    const holder = { name: form.name.trim(), logonId: form.logonId.trim(), idCard: form.idCard }
    const isWrong = complain(
      [!holder.name, '请输入真实姓名!'],
      [!holder.logonId, '请输入支付宝账号!'],
      [!isIdCard(holder.idCard), '请输入正确的身份证号码'],
    )
    if (isWrong) return
    const started = await whileLoading(() => getAuthCode(holder)).catch((failure) => tellFailure(failure))
    // Whoever has left the page while the server was answering must not have the authorisation
    // open over another one.
    if (!started || !isInSight()) return
    const authCode = await zfbBindingAutoCode(started.url).catch(() => showToast('绑定失败'))
    // `logonId` is not part of the request; `find` compares it with the account that is bound.
    if (authCode) await sending.submit({ authCode, verifyId: started.verifyId, logonId: holder.logonId })
  })

  return { form, bind, isBinding, ...sending }
}
