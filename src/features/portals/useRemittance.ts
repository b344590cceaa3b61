import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { openPage } from '@/core/pages'
import { api, type Failure, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'

/** The server's word for "accepted before". */
const alreadyAgreed = 601

/** Money for the family member inside; whoever sends it has accepted the agreement. */
export function useRemittance() {
  const isAsking = ref(false)

  function open() {
    if (store.familyinfo.ycAgree === 'Y') return openPage('pages/remit-money/has-know')
    isAsking.value = true
  }

  const { run: agree } = useAction(async () => {
    try {
      await whileLoading(() => api.common.tick_agreement('yconline'))
    } catch (failure) {
      if ((failure as Failure).code !== alreadyAgreed) return showToast(messageOf(failure, '勾选协议失败'))
    }
    store.familyinfo.ycAgree = 'Y'
    isAsking.value = false
  })

  return { isAsking, open, agree }
}
