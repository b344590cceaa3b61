import { ref } from 'vue'
import { onShow, openPage } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { isRealNamed } from '@/features/account'
import { ask } from '@/ui'

interface Counts {
  notReadLetterCountForFamily?: number
}

/** Short messages to and from the family member inside. */
export function useFamilyMessages(isOffered: boolean) {
  const unread = ref(0)

  const count = latestOnly(
    () => askServer<Counts | null>(endpointTable.get_message_count),
    ({ result }) => {
      unread.value = Number(result?.notReadLetterCountForFamily ?? 0)
    },
  )
  onShow(() => {
    if (isOffered && store.familyinfo.phone) count().catch(tellFailure)
  })

  async function open() {
    if (isRealNamed()) {
      await openPage('pages/familyMessage/remarks/remarks/remarks', { jianyu: 'jianyu' })
      return
    }
    const msg = '使用该服务需要进行实人认证，请点击开始认证进行认证操作'
    if (await ask({ msg, successLabel: '开始认证' })) await openPage('pages/first_used/new_real_name')
  }

  return { unread, open }
}
