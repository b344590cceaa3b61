/*
 * Lists the inmates whom a visit flow finds for the unit in `store.syoufk`, and takes the chosen
 * one on to the flow's family page. The page sets `chosen`; `next` then looks for a debt, and only
 * without one keeps the inmate and opens the page.
 */
import { shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import type { InmateRow, VisitFlow } from '../flows/flow'
import type { Reminder } from '../PayReminder.vue'
import { useRows } from '../useRows'
import { keepInmate } from './keepInmate'

const waiting = { title: '加载中...' }

export function useInmates(flow: VisitFlow) {
  const { rows, state, load } = useRows(
    () => flow.findInmates(store.syoufk),
    '未查询到相关人员信息',
    waiting.title,
  )
  const chosen = shallowRef<InmateRow>()
  const debt = shallowRef<Reminder>()

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const row = chosen.value
    if (!row) return showToast(`请选择${flow.person}`)
    try {
      debt.value = await whileLoading(() => flow.findDebt(store.syoufk), waiting)
    } catch (failure) {
      return showToast(messageOf(failure, '网络连接失败，请稍后重试'))
    }
    // A debt ends the step here: the page sees it in `debt`, and the inmate is not kept.
    if (debt.value) return
    await goOn(() => {
      keepInmate(row)
      return openPage(flow.pages.family)
    })
  })

  return { rows, state, load, chosen, debt, next }
}
