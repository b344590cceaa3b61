import { computed, shallowRef } from 'vue'
import { isSince } from '@/core/sending'
import { serverNow } from '@/core/server'
import { keptForFamily, store } from '@/core/store'
import { closedTerms, listMessageUnits, type MessageUnit, readTerms, type UnitTerms } from './terms'

export interface DefaultUnit {
  /** Missing for a family that has linked no unit of the service. */
  data?: MessageUnit
  tag: UnitTerms
}

const kept = () => keptForFamily<DefaultUnit>('default_syou')

const read = shallowRef<DefaultUnit & { family?: string }>()

/**
 * The unit to which the family writes, with its terms. Nothing until the server has answered for this family; what it
 * answered last stays while it is asked again.
 */
export const defaultUnit = computed<DefaultUnit | undefined>(() =>
  read.value?.family === store.familyinfo.id ? read.value : undefined,
)

let newest: Promise<DefaultUnit> | undefined
/** Whose unit is being asked for. */
let askedFor: string | undefined
/** When the newest terms were asked for, in milliseconds on the server's clock. */
let askedAt = 0
/** The family has paid or cancelled something since its terms were read. */
let areOutdated = false

/** Of several calls only the newest one counts, and all answer with what it has found. */
function become(find: () => Promise<MessageUnit | undefined>): Promise<DefaultUnit> {
  const family = store.familyinfo.id
  const note = kept()
  const course: Promise<DefaultUnit> = find()
    .then(async (data) => ({ data, tag: data ? await readTerms(data) : closedTerms() }))
    .then((found) => {
      if (newest && newest !== course) return newest
      areOutdated = false
      read.value = { ...found, family }
      note.write(found)
      if (!note.isOwn() || !found.tag.isOpen) return found
      store.sendWords = found.tag.letter.sendWords || store.sendWords
      store.videoDuration = found.tag.video.videoDuration || store.videoDuration
      return found
    })
  newest = course
  askedFor = family
  askedAt = serverNow()
  const end = () => {
    if (newest === course) askedFor = undefined
  }
  course.then(end, end)
  return course
}

/** Reads the unit and its terms anew: the one chosen last, or the first that is linked. */
export const refreshDefaultUnit = () =>
  become(async () => {
    const units = await listMessageUnits()
    const last = kept().read()?.data?.syoufk
    return units.find(({ syoufk }) => syoufk === last) ?? units[0]
  })

/**
 * For what the family has paid or cancelled, wherever that is learnt: its terms are read anew, and nobody goes by the
 * old ones any more. With the times of payments only where one of them is newer than the terms.
 */
export function renewTerms(paidAt?: readonly string[]) {
  if (paidAt && !paidAt.some((time) => isSince({ at: askedAt }, time))) return
  areOutdated = true
  refreshDefaultUnit().catch((failure) => console.warn("The unit's terms did not arrive", failure))
}

const upToDate = () => (areOutdated ? undefined : defaultUnit.value)

/**
 * The unit with its terms as soon as they are known; nobody asks twice for that. A family that had none may have linked
 * one elsewhere meanwhile.
 */
export async function knownUnit() {
  const known = upToDate()
  if (known?.data) return known
  return newest && askedFor === store.familyinfo.id ? newest : refreshDefaultUnit()
}

export const chooseDefaultUnit = (unit: MessageUnit) => become(async () => unit)

/** Any of the family's units with its terms, which is mostly the default one. */
export async function unitWithTerms(syoufk?: string): Promise<DefaultUnit> {
  const known = upToDate()
  if (known?.data && known.data.syoufk === syoufk) return known
  const data = (await listMessageUnits()).find((one) => one.syoufk === syoufk)
  return { data, tag: data ? await readTerms(data) : closedTerms() }
}
