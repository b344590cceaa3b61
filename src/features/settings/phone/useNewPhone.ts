/*
 * Handles the second step of a phone change, where the new number and its code are entered. The
 * old number must arrive in a vouched query; otherwise the page is replaced by the first step. A
 * tap checks the code, then submits the change with the stored credentials, in which the new
 * number replaces the old one once the change is made.
 */
import { computed, ref } from 'vue'
import { showToast } from '@/core/notices'
import { onVouched, openPage, replacePage, useGoOn } from '@/core/pages'
import { askServer, codeGuesses, endpointTable, tellFailure, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'
import {
  type Credentials,
  credentialsHold,
  doubtCredentials,
  replaceCredentials,
  storedCredentials,
  useAccountChange,
} from '@/features/account'
import { usePhone } from '@/ui'
import { isCodeRight } from './phoneCodes'

interface NewPhone {
  phone: string
  code: string
  before: Credentials
}

/** The service changes the number of whoever asks, and wants to see that both numbers are theirs. */
function send({ phone, code }: NewPhone) {
  // The name of the code's field is itself taken from `codeGuesses`, hence the computed key.
  const data = { idCard: store.familyinfo.idcard, phone, [codeGuesses.phoneChangeField]: code }
  return askServer(endpointTable.update_phone, data, { by: 'http', method: 'GET' })
    .then(unrefused)
    .catch(doubtCredentials)
}

export function useNewPhone() {
  const goOn = useGoOn()
  const old_phone = ref('')
  const new_phone = usePhone()
  const verify = ref('')

  onVouched(
    ({ phone = '' }) => {
      old_phone.value = phone
    },
    () => replacePage('pages/myPackage/modify-info/mod-phone1'),
  )

  /** Empty once the new number can be used. */
  const inputTips = computed(() => {
    // The order matters: an empty field is told of before an invalid number, and only a valid
    // number is compared with the old one.
    if (!new_phone.typed) return '* 请输入新手机号码'
    if (!new_phone.isValid) return '* 请输入正确的手机号码'
    return new_phone.number === old_phone.value ? '* 新手机号码不能与旧手机号码相同' : ''
  })

  const phoneChange = useAccountChange({
    send,
    // The change holds if the earlier credentials work with the new number in them.
    holds: ({ phone, before }) => credentialsHold({ ...before, phone }),
    async onMade({ phone, before }, reply) {
      // If the stored credentials were not replaced, neither the message nor the way to the
      // personal page follows.
      if (!replaceCredentials(before, { phone })) return
      showToast(reply?.message || '手机号码修改成功')
      await pause(1000)
      await goOn(() => openPage('pages/myPackage/my-info/my-info'))
    },
    onFailed: tellFailure,
  })

  const { run: updatePhone, busy } = useAction(async () => {
    // Put together once, before anything is awaited, so that the number and code that were checked
    // are the ones submitted, even if the fields change meanwhile.
    const wish = { phone: new_phone.number, code: verify.value, before: storedCredentials() }
    // An unanswered change may have used its code up.
    if (phoneChange.isUnanswered(wish) || (await isCodeRight(wish.phone, wish.code)))
      await goOn(() => phoneChange.submit(wish))
  })

  return { new_phone, verify, inputTips, updatePhone, busy }
}
