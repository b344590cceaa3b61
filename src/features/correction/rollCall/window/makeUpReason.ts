import { serverToday } from '@/core/server'
import { keptForFamily } from '@/core/store'

interface MakeUpReason {
  day: string
  reason: string
}

const kept = () => keptForFamily<MakeUpReason>('value_test')

/** Why a roll call is made up for. It is kept until the server has that roll call, and counts for its day alone. */
export const makeUpReason = {
  read() {
    const found = kept().read()
    return found?.day === serverToday() ? found.reason : ''
  },
  write: (reason: string) => kept().write({ day: serverToday(), reason }),
  remove: () => kept().remove(),
}
