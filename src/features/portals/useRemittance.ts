import { ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { openPage } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { acceptAgreement } from '@/features/home'

/** Money for the family member inside; whoever sends it has accepted the agreement. */
export function useRemittance() {
  const isAsking = ref(false)

  function open() {
    if (store.familyinfo.ycAgree === 'Y') return openPage('pages/remit-money/has-know')
    isAsking.value = true
  }

  const { run: agree } = useAction(async () => {
    try {
      // Agreeing twice does no harm, so this wait can be given up like a look-up.
      await whileLoading(() => acceptAgreement('yconline'))
    } catch (failure) {
      return tellFailure(failure, '勾选协议失败')
    }
    store.familyinfo.ycAgree = 'Y'
    isAsking.value = false
  })

  return { isAsking, open, agree }
}
