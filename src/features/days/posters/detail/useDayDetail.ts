import { computed, ref, watch } from 'vue'
import { onLoad, onShow, openPage, replacePage, vouched } from '@/core/pages'
import { askCalendar, askResult, endpointTable, rowsOf, serverToday } from '@/core/server'
import { onNewDay, useRecord } from '@/core/use'
import { editDay, findDays, type Kind, kindOf, renewFestivals } from '@/features/days/countdown'
import { withTextCodes } from '@/features/days/phoneEvents'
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

const mostNear = 60

async function daysOn({ year, month, day }: ChosenDate, type: Kind) {
  const asked = { year, mouth: month, day, type }
  const found = await askCalendar<ToldDay[]>(endpointTable.getAssistantDayDetail, asked, 'POST')
  return rowsOf(found).map(withTextCodes)
}

/** All days of a family, or those of one kind on a date, side by side. */
export function useDayDetail() {
  const kind = ref<Kind>('1')
  const current = ref(0)
  const background = ref('')
  let renewal: Promise<boolean> | undefined
  const cards = useRecord(
    async ({ id, i, date }: Place) => {
      const found: ToldDay[] = await (date ? daysOn(date, kind.value) : findDays())
      // On another date it would be gone from here.
      renewal = date ? undefined : renewFestivals(found)
      // One that somebody else has deleted is not found: another in its place would be taken for it.
      current.value = id ? found.findIndex((day) => String(day.id) === id) : i
      return found.map(cardOf)
    },
    { otherwise: '服务异常，请稍后再试' },
  )
  const card = computed(() => cards.record.value?.[current.value])

  /** Only some lie side by side, since the carousel takes long with many; at the edge come the next ones. */
  const first = ref(0)
  const near = computed(() => cards.record.value?.slice(first.value, first.value + mostNear) ?? [])
  watch(
    current,
    (at) => {
      const isInside = at > first.value && at < first.value + mostNear - 1
      if (!isInside) first.value = Math.max(0, at - mostNear / 2)
    },
    { flush: 'sync' },
  )

  let place: Place = { i: 0 }
  onLoad(({ id, i = '', type, isAss, year = '', month = '', day = '' }) => {
    kind.value = kindOf(type)
    askResult<string>(endpointTable.backImgList, { type: kind.value }, { method: 'GET' }).then(
      (address) => {
        background.value = address
      },
      (failure) => console.warn('The day has no background', failure),
    )
    place = { id, i: Number.parseInt(i, 10) || 0, date: isAss === '1' ? { year, month, day } : undefined }
  })

  function load() {
    if (card.value) place.id = String(card.value.id)
    cards.clear()
    return cards.load(place)
  }
  /** The numbers of days are right until midnight. */
  let countedOn = ''
  async function count() {
    if (countedOn === serverToday()) return
    countedOn = serverToday()
    await load()
    if (await renewal) await load()
  }
  onShow(count)
  onNewDay(count)

  const edit = () => editDay(card.value!, replacePage)

  /** To put it into the album (1), or to share it (2). */
  const makePoster = (isSave: 1 | 2) =>
    openPage('pages/coutdownDayDetail/selectTemplate', vouched({ isSave, card: card.value }))

  return { kind, current, first, near, background, cards, card, edit, makePoster }
}
