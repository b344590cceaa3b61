import { computed, ref } from 'vue'
import { isPhoneNumber } from '@/core/format'
import { showToast } from '@/core/notices'
import { onLoad, openPage, useGoOn } from '@/core/pages'
import { endpointTable, http, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { pause } from '@/ui'
import { isCodeRight } from './phoneCodes'

/** The service changes the number of whoever asks, and wants to see that both numbers are theirs. */
function change(phone: string, code: string) {
  const { id = '', idcard: idCard } = store.familyinfo
  const options = { isLoading: true, mask: true, header: { authorization: id } }
  return http(endpointTable.update_phone, { idCard, phone, code }, options)
}

export function useNewPhone() {
  const goOn = useGoOn()
  const old_phone = ref('')
  const new_phone = ref('')
  const verify = ref('')

  onLoad((query) => {
    old_phone.value = query.phone || store.familyinfo.phone || ''
  })

  /** Empty once the new number can be used. */
  const inputTips = computed(() => {
    if (!new_phone.value) return '* 请输入新手机号码'
    if (!isPhoneNumber(new_phone.value)) return '* 请输入正确的手机号码'
    return new_phone.value === old_phone.value ? '* 新手机号码不能与旧手机号码相同' : ''
  })

  const { run: updatePhone, busy } = useAction(async () => {
    const phone = new_phone.value
    if (!(await isCodeRight(phone, verify.value))) return
    try {
      const { message } = await change(phone, verify.value)
      store.familyinfo = { ...store.familyinfo, phone }
      store.familyphone = phone
      showToast(message || '修改成功')
    } catch (failure) {
      return tellFailure(failure, '连接超时，请稍后重试')
    }
    await pause(1000)
    await goOn(() => openPage('pages/myPackage/my-info/my-info'))
  })

  return { new_phone, verify, inputTips, updatePhone, busy }
}
