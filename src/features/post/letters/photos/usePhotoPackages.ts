import { computed, watch } from 'vue'
import { type LetterPhoto, store } from '@/core/store'
import { inform, popupAlter, usePhotoUploads } from '@/ui'
import { choosePackage, limitsOf, photosMissing, photosPrice } from '../draft/packages'
import { type PhotoType, photoPackages } from '../draft/priceLists'
import { usePriceList } from '../draft/usePriceList'

/** What differs between photos that are printed and the pages of a handwritten letter. */
export interface PhotoKind {
  /** As the server's price list knows it. */
  type: PhotoType
  /** In the draft. */
  fields: {
    list: 'mailpiclist' | 'writepiclisturl'
    meal: 'mailpic_meal' | 'write_meal'
    standard: 'standard_meal' | 'write_standard_meal'
  }
  heading: string
  /** Stands in the hint from how many on each costs extra. */
  what: string
  tooFew: (fewest: number) => string
  /** Said of those in the draft while none are sold. */
  noneSold: string
}

/**
 * The photos of the draft, and the packages that their number costs. `findPaper` tells for which paper; nothing is sold
 * without one.
 */
export function usePhotoPackages(
  kind: PhotoKind,
  findPaper = async (): Promise<{ grade?: number } | undefined> => ({}),
) {
  const { list, meal, standard } = kind.fields
  const { photosReady } = usePhotoUploads()

  const { packages, items, isKnown, hasArrived } = usePriceList(async () => {
    const paper = await findPaper()
    return paper ? photoPackages(kind.type, paper) : []
  })

  const count = computed(() => store[list].length)
  const limits = computed(() => limitsOf(items.value))
  const choice = computed(() => choosePackage(items.value, count.value))
  const cost = computed(() => (isKnown.value ? photosPrice(choice.value, count.value).fen : undefined))

  watch(choice, (fitting) => {
    if (isKnown.value) Object.assign(store, { [meal]: fitting.meal, [standard]: fitting.standard })
  })

  const tell = (msg: string, title?: string) =>
    popupAlter.show({ title, msg, cancelLabel: null, successLabel: '确认' })

  /** Waits for what is on its way, and tells how many are missing, or too many: another paper may have room for fewer. */
  async function isComplete() {
    if (!(await photosReady()) || !(await hasArrived())) return false
    const { minlen, maxlen } = limits.value
    const missing = photosMissing(choice.value, count.value)
    if (count.value < minlen) tell(kind.tooFew(minlen))
    else if (missing) tell(`您还有${missing}张信件照片未上传`, '温馨提示')
    else if (count.value && !maxlen) tell(kind.noneSold)
    else if (count.value > maxlen) tell(`${kind.what}最多${maxlen}张，请删去${count.value - maxlen}张`)
    else return true
    return false
  }

  const { id: owner } = store.familyinfo
  /** A photo belongs to the letter, also when it arrives after people have left its step. */
  function keepLate(photo?: LetterPhoto) {
    if (store.familyinfo.id !== owner) return
    if (photo) store[list] = [...store[list], photo]
    else inform(`有一张${kind.what}没有上传成功，请回到“${kind.heading}”重新添加`)
  }

  return { kind, packages, limits, count, choice, cost, isComplete, keepLate }
}

export type PhotoPackages = ReturnType<typeof usePhotoPackages>
