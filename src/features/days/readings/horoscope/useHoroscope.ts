/*
 * Loads the horoscope of one star sign and shows it by period. One reply holds all periods, so
 * switching `period` only picks another part of it through `fortune` and asks nothing. The list of
 * signs is fetched by the first load and reused by later ones. The sign of the last reply is kept
 * in local storage and is the one shown on the next visit.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { dateFormat } from '@/core/format'
import { onLoad } from '@/core/pages'
import { askResult, rowsOf } from '@/core/server'
import { keepOpenly } from '@/core/store'
import { useRecord } from '@/core/use'
import { endpoints } from '../endpoints'
import { dayWords, type Period, rangeOf } from './periods'
import { profiles } from './signs'

interface AstroSign {
  astroid: number
  astroname: string
  date: string
}

/** A day has scores of one to ten, and colour and number; a longer period has texts in the same fields. */
type HoroscopePeriod = Partial<
  Record<
    'date' | 'color' | 'number' | 'career' | 'love' | 'health' | 'money' | 'presummary' | 'summary',
    string | null
  >
>
type HoroscopeReply = Record<Period, HoroscopePeriod | null | undefined> & { astroid: number }

const key = 'setStorageAstroid'
const get = { method: 'GET' }
const aries: AstroSign = { astroid: 1, astroname: '白羊座', date: '3-21~4-19' }

export function useHoroscope() {
  const signs = shallowRef<AstroSign[]>([])
  const shown = shallowRef(aries)
  // `astroid` counts from 1 and the profiles from 0; a number outside the list falls back to the
  // first profile.
  const profile = computed(() => profiles[shown.value.astroid - 1] ?? profiles[0]!)
  const period = ref<Period>('today')

  const horoscope = useRecord(async (chosen?: AstroSign) => {
    if (!signs.value.length)
      signs.value = rowsOf(await askResult<AstroSign[]>(endpoints.getHoroscopeSet, {}, get))
    // Nothing stored gives `Number(null)`, which is 0, and text that is no number gives NaN; both
    // become 1.
    const last = Number(localStorage.getItem(key)) || 1
    // A sign just chosen goes before the remembered one, and `aries` stands in when the list lacks
    // that.
    shown.value = chosen ?? signs.value.find(({ astroid }) => astroid === last) ?? aries
    const found = await askResult<HoroscopeReply | null>(
      endpoints.getHoroscope,
      { astroid: shown.value.astroid, date: dateFormat('Y-m-d', new Date()) },
      get,
    )
    // An empty reply counts as a failed load, so readers of the record need not handle null
    // replies.
    if (!found) throw new Error('There is no horoscope for this sign')
    return found
  })
  // Kept only when a reply has come, so a sign whose horoscope failed to load is not remembered.
  watch(horoscope.record, (found) => found && keepOpenly(key, String(found.astroid)))
  onLoad(() => horoscope.load())

  const fortune = computed(() => horoscope.record.value?.[period.value])
  const dates = computed(() => {
    const { value } = period
    // Single days show the date from the reply, or nothing without one; longer periods are
    // reckoned from the device's clock.
    return value === 'today' || value === 'tomorrow' ? dayWords(fortune.value?.date) : rangeOf(value)
  })

  return {
    signs,
    shown,
    profile,
    period,
    horoscope,
    fortune,
    dates,
    choose(sign: AstroSign) {
      period.value = 'today'
      horoscope.clear()
      void horoscope.load(sign)
    },
  }
}
