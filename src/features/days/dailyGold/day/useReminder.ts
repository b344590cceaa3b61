import { watch } from 'vue'
import { type LoadedRecord, useAction } from '@/core/use'
import { useRecordChange } from '@/ui'
import { findGold, type GoldQuantity, setReminder } from './signing'

/** The switch by which the server reminds people to come every day. */
export function useReminder({ record: own }: Pick<LoadedRecord<GoldQuantity>, 'record'>) {
  // Each visit confirms it.
  watch(
    own,
    (found) =>
      found?.signWarn === 'Y' &&
      setReminder('Y').catch((failure) => console.warn('The reminder was not confirmed', failure)),
    { once: true },
  )

  const change = useRecordChange()
  const { run: remind, busy: isSettingReminder } = useAction(async (isWanted: boolean) => {
    const signWarn = isWanted ? 'Y' : 'N'
    const outcome = await change({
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
