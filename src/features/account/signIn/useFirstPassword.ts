import { showToast } from '@/core/notices'
import { accepted, http5, messageOf, type Reply } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { complain, pause } from '@/ui'
import { endpoints } from '../endpoints'

async function setPassword(password: string) {
  const { id } = store.familyinfo
  accepted(await http5(endpoints.setFirstPassword, { password, id }, { method: 'POST' }, id))
}

export function useFirstPassword(done: () => Promise<void>) {
  const { run: submit, busy } = useAction(async (password: string) => {
    if (complain([password.length < 8 || password.length > 20, '密码长度在8-20位之间'])) return
    try {
      await setPassword(password)
    } catch (failure) {
      const { result } = failure as Partial<Reply>
      return showToast(
        messageOf(failure, typeof result === 'string' && result ? result : '设置失败，请稍后重试'),
      )
    }
    showToast('设置成功')
    await pause(1000)
    await done()
  })
  return { submit, busy }
}
