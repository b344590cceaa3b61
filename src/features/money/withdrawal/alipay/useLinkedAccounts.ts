import { showToast, whileLoading } from '@/core/notices'
import { onShow } from '@/core/pages'
import { type Failure, tellFailure } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { ask } from '@/ui'
import { getBindingStatus, unbindAlipay } from './binding'

export function useLinkedAccounts() {
  const binding = useRecord(getBindingStatus)
  onShow(() => binding.load())

  const { run: unbind } = useAction(async () => {
    const msg = '解绑后将不能提现到这个支付宝账号，确定解绑吗？'
    if (!(await ask({ msg, successLabel: '确定解绑' }))) return
    // Unbinding twice does no harm, so this wait can be given up. Whatever is answered, the record tells what holds.
    const failure = await whileLoading(unbindAlipay).then(
      () => undefined,
      (reason: Failure) => reason,
    )
    binding.clear()
    await binding.load()
    if (!failure || binding.record.value?.alipayStatus === '0') showToast('解绑成功 !')
    else if (failure.status === 500) showToast('服务器发生错误 !')
    else if (binding.record.value) tellFailure(failure, '解绑失败 !')
  })

  return { binding, unbind }
}
