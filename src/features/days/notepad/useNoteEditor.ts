import { computed, reactive, watch } from 'vue'
import { showToast } from '@/core/notices'
import { goBack, onLoad, useGoOn, useSnapshot } from '@/core/pages'
import { useAction, useRecord } from '@/core/use'
import {
  type EventId,
  type HeldWords,
  type NotePadEntry,
  recordKinds,
  useDayRecords,
  useHeldWords,
} from '@/features/days/phoneEvents'
import { ask, complain, useLeaving, useSending } from '@/ui'
import { dayOf, newNote, newNotes, sameDayOnly, usualEnd, withWholeDays } from './notes'

interface Draft extends HeldWords<NotePadEntry> {
  id?: string
  note?: NotePadEntry
  /** Of a note that the server has: as it was read, followed by what was sent since. */
  known: object[]
}

/** A note that is added, or with an `id` in the query changed. */
export function useNoteEditor() {
  /** Outlives a reload. */
  const draft = reactive(useSnapshot((): Draft => ({ known: [] })))
  const goOn = useGoOn()
  const { recallChange, saveRecord } = useDayRecords('note')
  const held = useHeldWords(newNotes, draft)

  const loaded = useRecord(
    async () => {
      if (draft.note) return
      if (!draft.id) {
        draft.note = held.takeBack() ?? newNote()
        return
      }
      const { changed, known } = recallChange(await recordKinds.note.find(draft.id))
      Object.assign(draft, { note: asForm(changed), known })
    },
    { otherwise: '加载失败，请稍后重试' },
  )
  onLoad(({ id }) => {
    draft.id = id
    return loaded.load()
  })

  /** An end that the new start has passed follows it; otherwise a note for another day would end before it begins. */
  watch(
    () => draft.note?.startTime,
    (start, before) => {
      if (start && before && draft.note!.endTime <= start) draft.note!.endTime = usualEnd(start)
    },
  )

  const sending = useSending(held.sending, {
    what: '添加',
    describe: () => '添加成功',
    name: ({ title }) => `“${title}”`,
    check: '查看日历',
    isEnough: (sent) => !draft.id && !!draft.note && newNotes.isSame(withWholeDays(draft.note), sent),
    async onMade() {
      await goBack()
      showToast('添加成功')
    },
    onNotMade() {
      if (!draft.id && !draft.note?.title) draft.note = held.takeBack() ?? draft.note
    },
  })

  const { run: save, busy: isSaving } = useAction(async () => {
    const { id, note } = draft
    if (!note || complain([!note.title, '请输入标题'])) return
    if (id) {
      const saved = await saveRecord({ ...withWholeDays(note), id }, draft.known)
      if (saved?.id) await goOn(goBack)
      else if (saved) draft.id = undefined
      return
    }
    const isOneDay = dayOf(note.startTime) === dayOf(note.endTime)
    if (!isOneDay && note.repetition !== '0') await ask({ msg: sameDayOnly, successLabel: '确定' })
    else await sending.submit(withWholeDays(note))
  })

  const isUnclear = computed(() => !draft.id && sending.isUnclear.value)
  /** What was sent is looked for wherever people go. */
  const isSent = () => isUnclear.value || sending.busy.value
  useLeaving(() => !draft.id && !isSent() && Boolean(draft.note?.content), '内容未保存，是否确认退出？')

  return {
    draft,
    loaded,
    save,
    isBusy: computed(() => isSaving.value || sending.busy.value),
    isUnclear,
    findOut: sending.findOut,
  }
}

/** A whole day gets the hours of a new note, for people who then want an hour after all. */
function asForm(saved: NotePadEntry & EventId & { id: string }): NotePadEntry {
  const { id: _, calendarId, iosCalendarId, ...note } = saved
  if (note.allDay === '0') return note
  const usual = newNote()
  const [startTime, endTime] = [note.startTime, note.endTime].map(dayOf)
  return {
    ...note,
    startTime: startTime + usual.startTime.slice(10),
    endTime: endTime + usual.endTime.slice(10),
  }
}
