import { changeInTurn } from '@/core/sending'
import { serverToday } from '@/core/server'
import { lunarOf, missesFestival, nextFestival } from '@/features/days/lunar'
import { changeName, inTurn, recordKinds } from '@/features/days/phoneEvents'

interface ShownDay {
  id: string
  type: string
  title: string
  /** Begins with the date on which the day is shown. */
  targetTime: string
}

/** Festivals by their names alone: people have given them another date. */
const others = new Set<string>()

const nameOf = ({ id, targetTime }: ShownDay) => `${id} ${targetTime}`

function mayBeWrong(day: ShownDay) {
  const date = day.type === '4' && lunarOf(day.targetTime)?.date
  return date && missesFestival(day.title, date) && !others.has(nameOf(day))
}

/**
 * The service repeats each date by its calendar, but 母亲节 has another one each year. A festival whose date is past
 * takes its next own one here. Answers whether any did, and the days have to be asked for anew.
 */
export async function renewFestivals(days: readonly ShownDay[]) {
  const renewals = await Promise.all(days.filter(mayBeWrong).map((day) => renew(day).catch(() => false)))
  return renewals.includes(true)
}

async function renew(shown: ShownDay) {
  const { find, save } = recordKinds.day
  let next: string | undefined
  await changeInTurn({
    record: changeName('day', shown.id),
    send: () =>
      inTurn(async () => {
        const day = await find(shown.id)
        const own = nextFestival(day.title, day.targetTime, serverToday())
        if (!own || own === day.targetTime) return void others.add(nameOf(shown))
        next = own
        await save({ ...day, targetTime: own })
      }),
    isDone: async () => (await find(shown.id)).targetTime === next,
  })
  return Boolean(next)
}
