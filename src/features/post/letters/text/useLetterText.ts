import { computed, watch } from 'vue'
import { priceOf } from '@/core/format'
import { showToast } from '@/core/notices'
import { onShow, openPage } from '@/core/pages'
import { store, type TextPackage } from '@/core/store'
import { fittingPackage } from '../draft/packages'
import { type TextWriting, textPackages } from '../draft/priceLists'
import { usePriceList } from '../draft/usePriceList'
import { lettersIn } from './letterText'

const sizeOf = ({ textNumber }: TextPackage) => Number(textNumber)

/** The text of the draft, and the package that its length costs. */
export function useLetterText(writing: TextWriting) {
  // A package that does not say how much it holds can be neither shown nor chosen.
  const findPackages = async () => (await textPackages(writing)).filter(sizeOf)
  const { packages, items, hasArrived } = usePriceList(findPackages)
  onShow(packages.load)

  const max = computed(() => Math.max(0, ...items.value.map(sizeOf)))
  const length = computed(() => lettersIn(store.mailtext))
  const meal = computed(() => fittingPackage(items.value, length.value, sizeOf))
  const cost = computed(() => meal.value && priceOf(meal.value).fen)

  // Nothing of the draft is touched before the packages are known.
  watch(meal, (fitting) => {
    if (fitting) store.mailtext_meal = fitting
  })

  function problem() {
    if (!max.value) return '暂时无法寄送此类信件'
    if (!store.mailtext.trim()) return '信件内容不能为空'
    if (length.value > max.value) return `信件最多${max.value}字，请删去${length.value - max.value}字`
    return ''
  }

  async function next() {
    if (!(await hasArrived())) return
    const why = problem()
    if (why) showToast(why)
    else await openPage('pages/e_mailbox/write_model', { type: 'text' })
  }

  /** The field is locked until its limit is known, which a tap on it asks for once more. */
  async function unlock() {
    if ((await hasArrived()) && !max.value) showToast(problem())
  }

  return { packages, max, length, meal, cost, next, unlock }
}
