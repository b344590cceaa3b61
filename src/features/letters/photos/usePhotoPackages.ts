import { computed, watch } from 'vue'
import { whileLoading } from '@/core/notices'
import { endpointTable } from '@/core/server'
import { type PhotoPackage, store } from '@/core/store'
import { useRecord } from '@/core/use'
import { popupAlter, usePhotoUploads } from '@/ui'
import { askPriced } from '../draft/discounts'
import { choosePackage, limitsOf, photosMissing, photosPrice } from '../draft/packages'
import { yuanText } from '../draft/price'

/** What differs between photos that are printed and the pages of a handwritten letter. */
export interface PhotoKind {
  /** As the server's price list knows it. */
  type: '0' | 1
  /** Fields of the draft. */
  fields: {
    list: 'mailpiclist' | 'writepiclisturl'
    meal: 'mailpic_meal' | 'write_meal'
    standard: 'standard_meal' | 'write_standard_meal'
  }
  tooFew: (fewest: number) => string
}

/** The photos of the draft, and the packages that their number costs. */
export function usePhotoPackages(kind: PhotoKind, findGrade = async (): Promise<object | undefined> => ({})) {
  const { list, meal, standard } = kind.fields
  const { photosReady } = usePhotoUploads()

  const packages = useRecord(async () => {
    const grade = await findGrade()
    if (!grade) return []
    const wish = { type: kind.type, ...grade, status: 1, imgType: 1 }
    return (await askPriced<PhotoPackage>(endpointTable.getmailbox_pic_price, wish)).rows
  })

  const known = computed(() => packages.record.value ?? [])
  const count = computed(() => store[list].length)
  const limits = computed(() => limitsOf(known.value))
  const choice = computed(() => choosePackage(known.value, count.value))
  const cost = computed(() =>
    packages.record.value ? yuanText(photosPrice(choice.value, count.value).fen) : '--',
  )

  watch(choice, (fitting) => {
    if (packages.record.value) Object.assign(store, { [meal]: fitting.meal, [standard]: fitting.standard })
  })

  const tell = (msg: string, title?: string) =>
    popupAlter.show({ title, msg, cancelLabel: null, successLabel: '确认' })

  /** Waits for what is on its way, and tells what is missing. */
  async function isComplete() {
    if (!(await photosReady())) return false
    if (!packages.record.value) await whileLoading(packages.retry)
    if (!packages.record.value) return false
    const missing = photosMissing(choice.value, count.value)
    if (count.value < limits.value.minlen) tell(kind.tooFew(limits.value.minlen))
    else if (missing) tell(`您还有${missing}张信件照片未上传`, '温馨提示')
    else return true
    return false
  }

  return { packages, limits, count, choice, cost, isComplete }
}

export type PhotoPackages = ReturnType<typeof usePhotoPackages>
