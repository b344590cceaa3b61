import { shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage, useGoOn, useSnapshot } from '@/core/pages'
import { asVerdict, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import type { Reminder } from '@/features/money/wallet'
import type { InmateRow, VisitFlow } from '../flows/flow'
import { keepInmate } from './keepInmate'

const waiting = { title: '加载中...' }

export function useInmateStep(flow: VisitFlow) {
  const { syoufk } = useSnapshot(() => ({ syoufk: store.syoufk }))
  const { findDebt } = flow
  const inmates = useRecord(() => flow.findInmates(syoufk).catch(asVerdict('未查询到相关人员信息')), {
    waiting,
  })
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
