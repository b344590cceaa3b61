/*
 * Runs the editor of a countdown day, from the query that opens it to the way back. `loaded` fills
 * `draft` once, and `submit` checks it and then adds a new day or saves a changed one; the `id`
 * decides which. New days go through `newDays`, which keeps its held words in the draft, while
 * changes are saved against `draft.known`. The page of reductions receives the day together with
 * `known` and hands both back.
 */
import { computed, reactive } from 'vue'
import { toDate } from '@/core/format'
import { showToast } from '@/core/notices'
import { goBack, onChosen, onLoad, openPage, useGoOn, useSnapshot } from '@/core/pages'
import { askCalendar, endpointTable, serverToday, tellFailure } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import {
  type HeldWords,
  recordKinds,
  type SavedDay,
  useDayRecords,
  useHeldWords,
} from '@/features/days/phoneEvents'
import { complain, popupAlter, useLeaving, useSending } from '@/ui'
import { type Kind, kindOf } from '../record'
import { useDayDeletion } from '../useDayDeletion'
import { type EditedDay, longTitle, newDay } from './day'
import { type DayInWork, dayInWork } from './dayInWork'
import { newDays, noFutureBirthday } from './newDays'
import { useCover } from './useCover'

interface HomeMessage {
  headPageCountDownDayDto?: { title?: string } | null
}

interface Draft extends DayInWork, HeldWords<EditedDay> {
  isFilled: boolean
}

/** Answers nothing when people have closed the question. */
const askToPin = () =>
  new Promise<string | undefined>((answer) => {
    // Answers before it closes. A promise settles once, so an `undefined` that comes with the
    // closing changes nothing.
    const choose = (stick: string) => (close: () => void) => {
      answer(stick)
      close()
    }
    popupAlter.show(
      {
        title: '数据置顶提示',
        msg: '开启置顶后该数据将显示在首页倒计时模块；且设置在倒计时列表最上面，位置处于所有倒计时的第一个',
        cancelLabel: '不置顶',
        successLabel: '置顶',
        success: choose('1'),
        cancel: choose('0'),
      },
      () => answer(undefined),
    )
  })

/** A countdown day that is added, or with an `id` in the query changed. */
export function useDayEditor() {
  /** Outlives a reload. */
  const draft = reactive(useSnapshot((): Draft => ({ day: newDay('1'), known: [], isFilled: false })))
  // Reads and writes the draft itself, so whatever replaces the day is part of the snapshot.
  const day = computed({
    get: () => draft.day,
    set: (changed) => {
      draft.day = changed
    },
  })
  const cover = useCover(day)
  const isEdit = computed(() => Boolean(day.value.id))
  const goOn = useGoOn()
  const { recallChange, saveRecord } = useDayRecords('day')
  const { sending, takeBack } = useHeldWords(newDays, draft)

  const loaded = useRecord(async (type: Kind, id?: string, isCopy?: boolean, title?: string) => {
    // After a reload the draft already holds what people typed, and loading again would overwrite
    // it.
    if (draft.isFilled) return
    // Its title is to be seen while it loads, and when it does not.
    day.value = { ...newDay(type), id: isCopy ? undefined : id }
    if (id) {
      const told = await recordKinds.day.find(id)
      // The type that the server tells wins over the one in the query.
      const found = { ...told, type: told.type ?? type }
      // A copy leaves behind the `id` and both calendar ids, so it is added as a day of its own
      // without ties to the event of the first.
      const { id: _, calendarId, iosCalendarId, ...content } = found
      if (isCopy) day.value = content
      else {
        const { changed, known } = recallChange(found)
        Object.assign(draft, { day: changed, known })
      }
    }
    // Comes after the loading, so that a title from the query replaces the one that was read.
    if (title) takeTitle({ title })
    takeUpLost()
    // Set last: a load that failed can run again.
    draft.isFilled = true
  })
  onLoad(({ type, id, isEdit: isCopy, title }) => loaded.load(kindOf(type), id, isCopy === '1', title))

  /** People who have just heard of it need it now, whatever kind of day they have come for. */
  function takeUpLost(isNews = false) {
    // Only a new day without a title gives way to lost words; anything else is being worked on.
    if (isEdit.value || day.value.title) return
    day.value = takeBack(({ type }) => isNews || type === day.value.type) ?? day.value
  }

  // Stays empty until the answer comes or if it fails, and then nobody is asked about pinning.
  let pinnedTitle = ''
  askCalendar<HomeMessage>(endpointTable.homeMessage, { isNewVersion: true }).then((result) => {
    pinnedTitle = result?.headPageCountDownDayDto?.title ?? ''
  }, tellFailure)

  function takeTitle(chosen: Partial<EditedDay>) {
    Object.assign(day.value, chosen)
    complain(longTitle(day.value))
  }

  const isWrong = () =>
    complain(
      [!day.value.title, '标题不能为空'],
      [!day.value.targetTime, '请选择日期'],
      [!day.value.reminderDate.length, '请选择提醒时间'],
    )

  const {
    submit: send,
    isUnclear,
    busy: isAdding,
    findOut,
  } = useSending(sending, {
    what: '添加',
    describe: (_, { title }) => `“${title}”添加成功`,
    name: ({ title }) => `“${title}”`,
    check: '查看倒数日列表',
    // The cover is left out of the comparison: what was sent may carry the default picture, while
    // the day in the editor still has none.
    isEnough: (sent) => !isEdit.value && newDays.isSame({ ...day.value, coverUrl: sent.coverUrl }, sent),
    onMade: async () => {
      await goBack()
      showToast('添加成功')
    },
    onNotMade: () => takeUpLost(true),
  })
  async function add() {
    // The question comes up only if this day is not to be pinned and the home page already shows a
    // titled one.
    if (day.value.stick === '0' && pinnedTitle) {
      const stick = await askToPin()
      // Both answers, '0' and '1', are non-empty strings and pass. Only a closed question stops
      // the adding, with the day kept as it is.
      if (!stick) return
      day.value.stick = stick
    }
    // The default cover goes into the copy that is sent, not into the draft.
    await send({ ...day.value, coverUrl: day.value.coverUrl || cover.defaultCover.value })
  }

  const isSent = () => isAdding.value || isUnclear.value
  // Asks only about a new day with a note that is not being sent and whose sending is not in
  // doubt.
  useLeaving(() => !isEdit.value && !isSent() && Boolean(day.value.massage), '内容未保存，是否确认退出？')

  async function saveChange() {
    const changed = day.value as EditedDay & SavedDay
    // A birthday dated today is not in the future and passes.
    const isFuture = toDate(changed.targetTime) > toDate(serverToday())
    if (changed.type === '3' && isFuture) return showToast(noFutureBirthday)
    const saved = await saveRecord(changed, draft.known)
    // Without an outcome people stay on the page. A day that comes back without an `id` stays in
    // the editor as a new one, since `isEdit` follows the `id`, and the next submit adds it.
    if (saved?.id) await goOn(goBack)
    else if (saved) day.value = { ...saved, type: changed.type }
  }

  const { run: submit, busy: isSaving } = useAction(async () => {
    if (!isWrong()) await (isEdit.value ? saveChange() : add())
  })

  const remove = useDayDeletion()
  async function deleteOneDay() {
    if (await remove(day.value as SavedDay)) await goOn(goBack)
  }

  /** There a day that the server has is saved whole, with what was changed here. */
  function reducePenalty() {
    // A new day may go there half filled, as nothing is sent from that page until it has an `id`.
    if (isEdit.value && isWrong()) return
    dayInWork.write({ day: day.value, known: draft.known })
    return openPage('pages/reducePenalty/reducePenalty')
  }
  onChosen(dayInWork, (changed) => {
    // Takes over `known` along with the day, so that the next save starts from what the other page
    // has already saved.
    Object.assign(draft, changed)
  })

  return {
    day,
    isEdit,
    loaded,
    cover,
    takeTitle,
    submit,
    isBusy: computed(() => isSaving.value || isAdding.value),
    isUnclear: computed(() => isUnclear.value && !isEdit.value),
    findOut,
    deleteOneDay,
    reducePenalty,
  }
}
