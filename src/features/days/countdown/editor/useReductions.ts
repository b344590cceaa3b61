import { computed, reactive, ref } from 'vue'
import { writeServerTime } from '@/core/format'
import { showToast } from '@/core/notices'
import { goBack, handBack, onBackPress, useGoOn, useSnapshot } from '@/core/pages'
import { serverNow } from '@/core/server'
import { useAction } from '@/core/use'
import { type SavedDay, useDayRecords } from '@/features/days/phoneEvents'
import { ask } from '@/ui'
import { type EditedDay, newDay } from './day'
import { type DayInWork, dayInWork, takeUp } from './dayInWork'

/** By how many days a reunion has come nearer, and when. Of a day that the server has, each change is saved at once. */
export function useReductions() {
  const page = reactive(
    useSnapshot(() => {
      const { day, known = [] }: Partial<DayInWork> = dayInWork.read() ?? {}
      return { day: { ...newDay('1'), ...day }, known }
    }),
  )
  const reductions = computed(() => page.day.commutation)
  const { saveRecord } = useDayRecords('day')
  const goOn = useGoOn()

  /** People may go back before it is saved, and take it along. */
  let onItsWay: EditedDay | undefined

  async function put(commutation: EditedDay['commutation']) {
    const next = { ...page.day, commutation }
    onItsWay = next
    const kept = next.id ? await saveRecord(next as SavedDay, page.known) : next
    onItsWay = undefined
    if (!kept) return false
    Object.assign(page, takeUp({ ...kept, type: next.type }))
    return true
  }

  const isAdding = ref(true)
  const typed = ref('')
  const { run: add, busy } = useAction(async () => {
    if (!Number(typed.value)) return showToast('请输入减刑天数')
    const createTime = writeServerTime(serverNow())
    if (!(await put([...reductions.value, { reduceDay: typed.value, createTime }]))) return
    cancel()
    // Past the editor, which has been saved along.
    if (page.day.id) await goOn(() => goBack(2))
  })

  function cancel() {
    typed.value = ''
    isAdding.value = false
  }

  const { run: remove } = useAction(async (at: number) => {
    if (!(await ask({ msg: '确认删除该条记录吗？', successLabel: '确定' }))) return
    const { id } = page.day
    const isDone = await put(reductions.value.filter((_, place) => place !== at))
    // Otherwise people hear that the day itself is gone.
    if (isDone && page.day.id === id) showToast('删除成功')
  })

  onBackPress(() => {
    void handBack(dayInWork, { day: onItsWay ?? page.day, known: page.known })
    return true
  })

  return { reductions, isAdding, typed, add, cancel, busy, remove }
}
