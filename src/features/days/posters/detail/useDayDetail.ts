import { computed, ref } from 'vue'
import { onLoad, onShow, openPage, replacePage, vouched } from '@/core/pages'
import { askCalendar, askResult, endpointTable, rowsOf, serverToday } from '@/core/server'
import { onNewDay, useRecord } from '@/core/use'
import { editDay, findDays, type Kind, kinds } from '@/features/days/countdown'
import { cardOf, type ToldDay } from '../card'

interface ChosenDate {
  year: string
  month: string
  day: string
}

/** Where a day is found: by its `id`, or else by its number in the list. */
interface Place {
  id?: string
  i: number
  /** Only days of this date are shown. */
  date?: ChosenDate
}

async function daysOn({ year, month, day }: ChosenDate, type: Kind) {
  const asked = { year, mouth: month, day, type }
  return rowsOf(await askCalendar<ToldDay[]>(endpointTable.getAssistantDayDetail, asked, 'POST'))
}

/** All days of a family, or those of one kind on a date, side by side. */
export function useDayDetail() {
  const kind = ref<Kind>('1')
  const current = ref(0)
  const background = ref('')
  const cards = useRecord(
    async ({ id, i, date }: Place) => {
      const found = (await (date ? daysOn(date, kind.value) : findDays())).map(cardOf)
      // One that somebody else has deleted is not found: another in its place would be taken for it.
      current.value = id ? found.findIndex((day) => String(day.id) === id) : i
      return found
    },
    { otherwise: '服务异常，请稍后再试' },
  )
  const card = computed(() => cards.record.value?.[current.value])

  let place: Place = { i: 0 }
  onLoad(({ id, i = '', type = '', isAss, year = '', month = '', day = '' }) => {
    if (type in kinds) kind.value = type as Kind
    askResult<string>(endpointTable.backImgList, { type: kind.value }, { method: 'GET' }).then(
      (address) => {
        background.value = address
      },
      (failure) => console.warn('The day has no background', failure),
    )
    place = { id, i: Number.parseInt(i, 10) || 0, date: isAss === '1' ? { year, month, day } : undefined }
  })

  /** The numbers of days are right until midnight. */
  let countedOn = ''
  function count() {
    if (countedOn === serverToday()) return
    countedOn = serverToday()
    if (card.value) place.id = String(card.value.id)
    cards.clear()
    return cards.load(place)
  }
  onShow(count)
  onNewDay(count)

  const edit = () => editDay(card.value!, replacePage)

  /** To put it into the album (1), or to share it (2). */
  const makePoster = (isSave: 1 | 2) =>
    openPage('pages/coutdownDayDetail/selectTemplate', vouched({ isSave, card: card.value }))

  return { kind, current, background, cards, card, edit, makePoster }
}
