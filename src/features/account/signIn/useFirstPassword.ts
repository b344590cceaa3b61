/*
 * Sets a password for an account that has none, then updates the stored credentials and hands over
 * to `done`. A lost answer is settled by testing whether the new credentials hold, so a password
 * that was set after all counts as success.
 */
import { showToast, whileSending } from '@/core/notices'
import { accepted, askServer, isRefusal, type Reply, tellFailure } from '@/core/server'
import { pause, useAction } from '@/core/use'
import { complain } from '@/ui'
import { type Credentials, credentialsHold, replaceCredentials, storedCredentials } from '../credentials'
import { endpoints } from '../endpoints'

async function setPassword(wish: Credentials) {
  try {
    accepted(await askServer(endpoints.setFirstPassword, { password: wish.password, id: wish.id }))
  } catch (failure) {
    // Without an answer it may have been set, and then visits ring with no other.
    if (isRefusal(failure) || !(await credentialsHold(wish))) throw failure
  }
}

export function useFirstPassword(done: () => Promise<void>) {
  const { run: submit, busy } = useAction(async (password: string) => {
    if (complain([password.length < 8 || password.length > 20, '密码长度在8-20位之间'])) return
    // One snapshot, taken before the wait, serves both the request and the later replacement.
    const before = storedCredentials()
    try {
      await whileSending(() => setPassword({ ...before, password }), { title: '正在提交' })
    } catch (failure) {
      const { result } = failure as Partial<Reply>
      return tellFailure(failure, typeof result === 'string' && result ? result : '设置失败，请稍后重试')
    }
    // Comes after the server's part, so a failed attempt leaves the stored password as it was.
    replaceCredentials(before, { password })
    showToast('设置成功')
    await pause(1000)
    await done()
  })
  return { submit, busy }
}
