/*
 * Changes the password of the signed-in account. A tap checks the form and submits the change
 * together with the credentials stored at that moment; `useAccountChange` is given how to send it,
 * how to find out whether it holds, and what follows. Once made, the new password replaces the
 * stored one, and whoever is still on the page is signed out and led to the login.
 */
import { computed, reactive } from 'vue'
import { showToast } from '@/core/notices'
import { replacePage, useGoOn, useInSight } from '@/core/pages'
import { askServer, endpointTable, phonePostCode, tellFailure, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'
import {
  type Credentials,
  credentialsHold,
  doubtCredentials,
  replaceCredentials,
  signOut,
  storedCredentials,
  useAccountChange,
} from '@/features/account'
import { complain } from '@/ui'

/**
 * Goes to the service as its request body, so the names of the fields are part of the request.
 */
interface Change {
  verifyCode: string
  oldPwd: string
  newPwd: string
}

export function usePasswordChange() {
  const form = reactive<Change>({ verifyCode: '', oldPwd: '', newPwd: '' })
  const goOn = useGoOn()
  const isInSight = useInSight()

  const passwordChange = useAccountChange({
    // The service wants the plain path: its body is not enciphered.
    send: ({ change }: { change: Change; before: Credentials }) =>
      askServer(endpointTable.mod_user_pwd.url, change).then(unrefused).catch(doubtCredentials),
    // Tries the earlier credentials with only the password exchanged, which shows whether the
    // change took effect.
    holds: ({ change, before }) => credentialsHold({ ...before, password: change.newPwd }),
    async onMade({ change, before }) {
      // Whoever has left the page stays signed in, with the new password.
      if (!replaceCredentials(before, { password: change.newPwd })) return
      // Away from the page the message has to name the password itself.
      showToast(isInSight() ? '修改成功' : '密码修改成功')
      await pause(1000)
      await goOn(() => {
        signOut()
        return replacePage('pages/login/login')
      })
    },
    onFailed: (failure) => tellFailure(failure, '网络连接失败'),
  })

  const { run: handleChange, busy } = useAction(async () => {
    // Copied out of the reactive form, so that later typing cannot alter a change already
    // submitted.
    const { verifyCode, oldPwd, newPwd } = form
    const hasProblem = complain(
      [!verifyCode, '验证码不能为空'],
      [!oldPwd, '旧密码不能为空'],
      [!newPwd, '新密码不为空'],
      [newPwd === oldPwd, '新旧密码一致,请重新输入'],
    )
    if (hasProblem) return
    await passwordChange.submit({ change: { verifyCode, oldPwd, newPwd }, before: storedCredentials() })
  })

  return {
    form,
    isFilled: computed(() => Object.values(form).every(Boolean)),
    getSendCode: () => phonePostCode({ phone: store.familyinfo.phone ?? '', type: '7' }),
    handleChange,
    busy,
  }
}
