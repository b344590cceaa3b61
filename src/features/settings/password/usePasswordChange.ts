import { computed, reactive } from 'vue'
import { showToast } from '@/core/notices'
import { replacePage } from '@/core/pages'
import { endpointTable, http5, phonePostCode, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { signOut } from '@/features/account'
import { complain, pause } from '@/ui'

interface Change {
  verifyCode: string
  oldPwd: string
  newPwd: string
}

/** The service wants the plain path: its body is not enciphered. */
const change = (data: Change) =>
  http5(
    endpointTable.mod_user_pwd.url,
    data,
    { method: 'POST', isLoading: true, mask: true },
    store.familyinfo.id,
  )

export function usePasswordChange() {
  const form = reactive<Change>({ verifyCode: '', oldPwd: '', newPwd: '' })

  const { run: handleChange, busy } = useAction(async () => {
    const { verifyCode, oldPwd, newPwd } = form
    const hasProblem = complain(
      [!verifyCode, '验证码不能为空'],
      [!oldPwd, '旧密码不能为空'],
      [!newPwd, '新密码不为空'],
      [newPwd === oldPwd, '新旧密码一致,请重新输入'],
    )
    if (hasProblem) return
    try {
      await change({ verifyCode, oldPwd, newPwd })
    } catch (failure) {
      return tellFailure(failure, '网络连接失败')
    }
    showToast('修改成功')
    await pause(1000)
    signOut()
    await replacePage('pages/login/login')
  })

  return {
    form,
    isFilled: computed(() => Object.values(form).every(Boolean)),
    getSendCode: () => phonePostCode({ phone: store.familyinfo.phone ?? '', type: '7' }),
    handleChange,
    busy,
  }
}
