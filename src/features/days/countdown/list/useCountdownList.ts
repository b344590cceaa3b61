import { onPullDownRefresh, onShow } from '@/core/pages'
import { changeInTurn } from '@/core/sending'
import { endpointTable, failingWith, orderCalendar } from '@/core/server'
import { onNewDay, useRecord } from '@/core/use'
import { catchUp, inTurn } from '@/features/days/phoneEvents'
import { ask, useRecordChange } from '@/ui'
import { allDays, type CountDownDay, type Days, loadDays } from '../record'
import { renewFestivals } from '../renewFestivals'
import { useDayDeletion } from '../useDayDeletion'

const pinDay = ({ id }: CountDownDay) => orderCalendar(endpointTable.stickOne, { id })

/** What is pinned by itself while nothing is. */
const firstToPin = ({ pinned, groups: [reunions, anniversaries, birthdays, festivals] }: Days) =>
  pinned
    ? undefined
    : [birthdays, festivals, anniversaries, reunions].flatMap((group) => group?.days ?? [])[0]

/** A pin takes the place of the one before, and must not come after the next. */
const pinnedDay = 'the pinned day'

/** Answers whether one is pinned now. It looks anew: people may have pinned one since the list was asked for. */
const pinFirst = () =>
  changeInTurn({
    record: pinnedDay,
    send: () =>
      inTurn(async () => {
        const first = firstToPin(await loadDays())
        if (first) await pinDay(first)
      }),
    isDone: async () => Boolean((await loadDays()).pinned),
  }).then(
    () => true,
    () => false,
  )

const without = ({ pinned, groups }: Days, { id }: CountDownDay): Days => ({
  pinned,
  groups: groups.map((group) => ({ ...group, days: group.days.filter((day) => day.id !== id) })),
})

async function loadAndCatchUp() {
  const found = await failingWith('获取倒数日列表失败，请稍后再试', loadDays())
  void catchUp('day', allDays(found))
  return found
}

export function useCountdownList() {
  const days = useRecord(loadAndCatchUp)
  const change = useRecordChange()
  const deleteDay = useDayDeletion()

  async function load() {
    await days.load()
    if (days.record.value) void putRight(days.record.value)
  }

  /** Nobody has to wait for what the list does by itself. */
  async function putRight(found: Days) {
    const changes = await Promise.all([firstToPin(found) && pinFirst(), renewFestivals(allDays(found))])
    if (changes.includes(true)) await days.load()
  }
  onShow(load)
  onNewDay(load)
  onPullDownRefresh(load)

  async function pin(day: CountDownDay) {
    if (!(await ask({ msg: '确定要置顶该倒数日吗？', successLabel: '确定' }))) return
    await change({
      record: pinnedDay,
      name: day.title,
      // A day that is being saved with its event would pin itself again.
      send: () => inTurn(() => pinDay(day)),
      isDone: async () => (await loadDays()).pinned?.id === day.id,
      title: '置顶中...',
      done: '置顶成功',
      failed: '置顶失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已置顶',
    })
    await load()
  }

  async function remove(day: CountDownDay) {
    if (!(await deleteDay(day))) return
    // On a slow line it would stand there for long.
    days.record.value = days.record.value && without(days.record.value, day)
    await load()
  }

  return { days: { ...days, retry: load }, pin, remove }
}
