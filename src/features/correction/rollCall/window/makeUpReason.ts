import { serverToday } from '@/core/server'
import { draftForFamily } from '@/core/store'

interface MakeUpReason {
  day: string
  reason: string
  /** It was typed, but not handed over. */
  isDraft?: boolean
}

const kept = () => draftForFamily<MakeUpReason>('value_test')

function ofToday() {
  const found = kept().read()
  return found?.day === serverToday() ? found : undefined
}

const keep = (reason: string, isDraft: boolean) => kept().write({ day: serverToday(), reason, isDraft })

/** Why a roll call is made up for. It is kept until the server has that roll call, and counts for its day alone. */
export const makeUpReason = {
  /** For the office: only what people have handed over. */
  read() {
    const found = ofToday()
    return found && !found.isDraft ? found.reason : ''
  },
  write: (reason: string) => keep(reason, false),
  /** As it stands in its field. */
  readDraft: () => ofToday()?.reason ?? '',
  writeDraft: (reason: string) => keep(reason, true),
  remove: () => kept().remove(),
}
