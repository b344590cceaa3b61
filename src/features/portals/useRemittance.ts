import { ref } from 'vue'
import { hideLoading, showLoading, showToast } from '@/core/notices'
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
    showLoading()
    try {
      await api.common.tick_agreement('yconline').catch((failure: Failure) => {
        if (failure.code !== alreadyAgreed) throw failure
      })
      store.familyinfo.ycAgree = 'Y'
      isAsking.value = false
    } catch (failure) {
      showToast(messageOf(failure, '勾选协议失败'))
    } finally {
      hideLoading()
    }
  })

  return { isAsking, open, agree }
}
