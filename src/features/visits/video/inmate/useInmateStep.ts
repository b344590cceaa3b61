import { shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage, useGoOn, useSnapshot } from '@/core/pages'
import { type Failure, isRefusal, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import type { Reminder } from '@/features/money/wallet'
import type { InmateRow, VisitFlow } from '../flows/flow'
import { keepInmate } from './keepInmate'

const waiting = { title: '加载中...' }

/** Only a server that answers can tell that it knows nobody. */
const nobodyIfRefused = (failure: Failure) =>
  Promise.reject(
    isRefusal(failure) ? { ...failure, message: failure.message || '未查询到相关人员信息' } : failure,
  )

export function useInmateStep(flow: VisitFlow) {
  const { syoufk } = useSnapshot(() => ({ syoufk: store.syoufk }))
  const { findDebt } = flow
  const inmates = useRecord(() => flow.findInmates(syoufk).catch(nobodyIfRefused), { waiting })
  onLoad(() => inmates.load())
  const chosen = shallowRef<InmateRow>()
  const debt = shallowRef<Reminder>()

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const row = chosen.value
    if (!row) return showToast(`请选择${flow.person}`)
    try {
      debt.value = findDebt && (await whileLoading(() => findDebt(syoufk), waiting))
    } catch (failure) {
      return tellFailure(failure, '网络连接失败，请稍后重试')
    }
    if (debt.value) return
    await goOn(() => {
      keepInmate(flow, syoufk, row)
      return openPage(flow.pages.family)
    })
  })

  return { inmates, chosen, debt, next }
}
