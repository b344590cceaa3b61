import { computed, ref } from 'vue'
import { onLoad, openPage, replacePage, vouched } from '@/core/pages'
import { askCalendar, askResult, endpointTable } from '@/core/server'
import { useRecord } from '@/core/use'
import { findDays, type Kind, kinds } from '@/features/days/countdown'
import { cardOf, type ToldDay } from '../card'

interface ChosenDate {
  year: string
  month: string
  day: string
}

async function daysOn({ year, month, day }: ChosenDate, type: Kind) {
  const asked = { year, mouth: month, day, type }
  return (await askCalendar<ToldDay[] | null>(endpointTable.getAssistantDayDetail, asked, 'POST')) ?? []
}

/** All days of a family, or those of one kind on a date, side by side. */
export function useDayDetail() {
  const kind = ref<Kind>('1')
  const current = ref(0)
  const background = ref('')
  const cards = useRecord(
    async (place: { id?: string; i: number }, date?: ChosenDate) => {
      const found = (await (date ? daysOn(date, kind.value) : findDays())).map(cardOf)
      const tapped = found.findIndex((day) => String(day.id) === place.id)
      current.value = tapped < 0 ? Math.min(place.i, Math.max(found.length - 1, 0)) : tapped
      return found
    },
    { otherwise: '服务异常，请稍后再试' },
  )
  const card = computed(() => cards.record.value?.[current.value])

  onLoad(({ id, i = '', type = '', isAss, year = '', month = '', day = '' }) => {
    if (type in kinds) kind.value = type as Kind
    askResult<string>(endpointTable.backImgList, { type: kind.value }, { method: 'GET' }).then(
      (address) => {
        background.value = address
      },
      (failure) => console.warn('The day has no background', failure),
    )
    const place = { id, i: Math.max(Number.parseInt(i, 10) || 0, 0) }
    void cards.load(place, isAss === '1' ? { year, month, day } : undefined)
  })

  const edit = () => {
    const { id, type } = card.value!
    return replacePage('pages/addAnyDays/addDays', { id, type })
  }

  /** To put it into the album (1), or to share it (2). */
  const makePoster = (isSave: 1 | 2) =>
    openPage('pages/coutdownDayDetail/selectTemplate', vouched({ isSave, card: card.value }))

  return { kind, current, background, cards, card, edit, makePoster }
}
