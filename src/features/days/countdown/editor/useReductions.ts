import { computed, ref } from 'vue'
import { writeServerTime } from '@/core/format'
import { showToast } from '@/core/notices'
import { goBack, handBack, onBackPress, useGoOn, useSnapshot } from '@/core/pages'
import { serverNow } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { type SavedDay, useDayRecords } from '@/features/days/phoneEvents'
import { ask } from '@/ui'
import { type EditedDay, newDay, withReductions } from './day'
import { changedReductions } from './reductions'

/** By how many days a reunion has come nearer, and when. Of a day that the server has, each change is saved at once. */
export function useReductions() {
  const page = useSnapshot(() => ({ day: { ...newDay('1'), ...store.editCountDownData } as EditedDay }))
  const day = ref(page.day)
  const reductions = computed(() => day.value.commutation)
  const { saveRecord } = useDayRecords('day')
  const goOn = useGoOn()

  /** People may go back before it is saved. They take it along, or the editor would save the day without it. */
  let onItsWay: EditedDay['commutation'] | undefined

  async function put(changed: EditedDay['commutation']) {
    const next = withReductions(day.value, changed)
    onItsWay = changed
    const isKept = !next.id || (await saveRecord(next as SavedDay))
    onItsWay = undefined
    if (isKept) page.day = day.value = next
    return isKept
  }

  const isAdding = ref(true)
  const typed = ref('')
  const { run: add, busy } = useAction(async () => {
    if (!Number(typed.value)) return showToast('请输入减刑天数')
    const createTime = writeServerTime(serverNow())
    if (!(await put([...reductions.value, { reduceDay: typed.value, createTime }]))) return
    cancel()
    // Past the editor, which has been saved along.
    if (day.value.id) await goOn(() => goBack(2))
  })

  function cancel() {
    typed.value = ''
    isAdding.value = false
  }

  const { run: remove } = useAction(async (at: number) => {
    if (!(await ask({ msg: '确认删除该条记录吗？', successLabel: '确定' }))) return
    const isDone = await put(reductions.value.filter((_, place) => place !== at))
    if (isDone) showToast('删除成功')
  })

  onBackPress(() => {
    void handBack(changedReductions, onItsWay ?? reductions.value)
    return true
  })

  return { reductions, isAdding, typed, add, cancel, busy, remove }
}
