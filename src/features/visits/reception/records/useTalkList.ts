import { ref } from 'vue'
import { events } from '@/core/events'
import { onLoad, onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { usePagedList } from '@/core/use'
import { findTalks, readTalk } from '../talks'

/** By the `status` that each shows. */
export const tabs = [
  { name: '', title: '全部' },
  { name: '1', title: '通过' },
  { name: '2', title: '拒绝' },
  { name: '3', title: '完成' },
  { name: '4', title: '取消' },
  { name: '5', title: '过期' },
  { name: '6', title: '撤销' },
]

const failed = '网络连接失败，请检查网络'

export function useTalkList() {
  const status = ref('')
  const list = usePagedList((page) => findTalks(status.value, page), failed)
  onLoad(list.refresh)

  function choose(tab: string) {
    status.value = tab
    return list.restart()
  }

  function renewRow(id: string, status?: string) {
    for (const row of list.rows.value) if (row.id === id) row.status = status ?? row.status
    store.wardenReserveId = ''
  }
  events.on('talkCancelled', (id) => renewRow(id, '4'))

  /** People come back from a talk's page to the place in the list where they were; only its state may be another. */
  onShow(async () => {
    const id = store.wardenReserveId
    if (!id) return
    try {
      renewRow(id, (await readTalk(id))?.status)
    } catch (failure) {
      tellFailure(failure, failed)
    }
  })

  return { status, list, choose }
}
