import { ref } from 'vue'
import { onShow } from '@/core/pages'
import { askResult, endpointTable, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { useEntrance } from '@/features/familyMessages/home'
import { openMessageHome } from '@/features/familyMessages/service'

interface Counts {
  notReadLetterCountForFamily?: number
}

/** Short messages to and from the family member inside. */
export function useFamilyMessages(isOffered: boolean) {
  const unread = ref(0)

  const count = latestOnly(
    () => askResult<Counts | null>(endpointTable.get_message_count),
    (counts) => {
      unread.value = Number(counts?.notReadLetterCountForFamily ?? 0)
    },
  )
  onShow(() => {
    if (isOffered && store.familyinfo.phone) count().catch(tellFailure)
  })

  const enter = useEntrance()
  /** Back leads to the portal again. */
  const open = () => enter(() => openMessageHome('0', { jianyu: 'jianyu' }))

  return { unread, open }
}
