/*
 * Prepares the choice of printed photos and leads on to the page where the letter is written. The
 * paper grade in the store links the steps: findPaper, handed to usePhotoPackages, settles it,
 * choose replaces it, and next insists on one, if grades were found, before it offers the ways of
 * writing.
 */
import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { askRows, endpointTable } from '@/core/server'
import { type PaperGrade, store } from '@/core/store'
import { useAction } from '@/core/use'
import { serviceTip } from '@/features/money/wallet'
import { ask } from '@/ui'
import { type PhotoKind, usePhotoPackages } from './usePhotoPackages'

const printed: PhotoKind = {
  type: '0',
  fields: { list: 'mailpiclist', meal: 'mailpic_meal', standard: 'standard_meal' },
  heading: '请上传照片',
  what: '照片',
  tooFew: (fewest) => `最少上传${fewest}张照片`,
  noneSold: '这种照片品质暂时不能打印，请换一种，或删去照片',
}

const usualGrade = 2

export function usePrintedPhotos() {
  const grades = ref<PaperGrade[]>([])

  async function findPaper() {
    // The grades are kept once they have come; after an empty answer the next call asks again.
    if (!grades.value.length) {
      const wish = { type: '1' }
      grades.value = await askRows<PaperGrade>(endpointTable.getEmailImgSpecs, wish)
      const chosen = grades.value.find(({ id }) => id === store.mailpic_specs.id)
      // Number() lets a grade sent as '2' match too. With neither a stored nor a usual grade the
      // store gets {}, and the result is undefined.
      const usual = grades.value.find(({ grade }) => Number(grade) === usualGrade)
      store.mailpic_specs = chosen ?? usual ?? {}
    }
    const { grade } = store.mailpic_specs
    return grade === undefined ? undefined : { grade }
  }

  const photos = usePhotoPackages(printed, findPaper)
  onLoad(photos.packages.load)

  function choose(grade: PaperGrade) {
    if (grade.id === store.mailpic_specs.id) return
    // The store comes first: findPaper reads the grade from there, and a retry before this would
    // still get the old one.
    store.mailpic_specs = grade
    photos.packages.clear()
    void photos.packages.retry()
  }

  const isChoosingWay = ref(false)
  const next = useAction(async () => {
    if (grades.value.length && !store.mailpic_specs.id) showToast('请选择照片品质')
    else if (await photos.isComplete()) isChoosingWay.value = true
  })

  const write = useAction(async (way: 'line' | 'pen' | 'photo') => {
    isChoosingWay.value = false
    if (way === 'photo') return openPage('pages/e_mailbox/write_photo', { type: 'photo' })
    const note = way === 'pen' && (await whileLoading(() => serviceTip('2')))
    // Whoever declines the note stays here, with isPenOrLine as it was.
    if (note && !(await ask({ title: '说明', msg: note, successLabel: '确定' }))) return
    store.isPenOrLine = way
    await openPage(way === 'pen' ? 'pages/e_mailbox/write_pen' : 'pages/e_mailbox/write_text')
  })

  return { grades, photos, choose, isChoosingWay, next: next.run, write: write.run }
}
