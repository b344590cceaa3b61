import { type Ref, watch } from 'vue'
import { changeInTurn } from '@/core/sending'
import { useAction } from '@/core/use'
import { useRecordChange } from '@/ui'
import { findGold, type GoldQuantity, setReminder } from './signing'

const record = 'sign-in reminder'

/** Nothing tells whether it has arrived, since the reminder was on before. Switching it off waits for it. */
const confirm = () =>
  changeInTurn({ record, send: () => setReminder('Y'), isDone: async () => false }).catch((failure) =>
    console.warn('The reminder was not confirmed', failure),
  )

/** The switch by which the server reminds people to come every day. */
export function useReminder(own: Ref<GoldQuantity | undefined>) {
  // Each visit confirms it.
  watch(own, (found) => found?.signWarn === 'Y' && confirm(), { once: true })

  const change = useRecordChange()
  const { run: remind, busy: isSettingReminder } = useAction(async (isWanted: boolean) => {
    const signWarn = isWanted ? 'Y' : 'N'
    const outcome = await change({
      record,
      send: () => setReminder(signWarn),
      isDone: async () => (await findGold()).signWarn === signWarn,
      done: isWanted ? '开启签到提醒' : '关闭签到提醒',
      failed: '请求失败',
      unclear: '网络连接失败，签到提醒可能没有改好',
    })
    if (outcome === 'done') own.value = { ...own.value!, signWarn }
  })

  return { remind, isSettingReminder }
}
