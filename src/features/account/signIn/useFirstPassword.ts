import { showToast, whileSending } from '@/core/notices'
import { accepted, askServer, type Reply, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'
import { complain } from '@/ui'
import { endpoints } from '../endpoints'

const setPassword = (password: string) =>
  askServer(endpoints.setFirstPassword, { password, id: store.familyinfo.id }).then(accepted)

export function useFirstPassword(done: () => Promise<void>) {
  const { run: submit, busy } = useAction(async (password: string) => {
    if (complain([password.length < 8 || password.length > 20, '密码长度在8-20位之间'])) return
    try {
      await whileSending(() => setPassword(password), { title: '正在提交' })
    } catch (failure) {
      const { result } = failure as Partial<Reply>
      return tellFailure(failure, typeof result === 'string' && result ? result : '设置失败，请稍后重试')
    }
    showToast('设置成功')
    await pause(1000)
    await done()
  })
  return { submit, busy }
}
