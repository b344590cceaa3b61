/*
 * Runs the page where an ordered letter is rewritten. It edits a snapshot of `store.mailOldSave`
 * and keeps a copy of the letter as it was opened. `submit` checks the letter, reads its present
 * state from the service, merges the two and hands the result to `useOrderChange`. After success,
 * or when people give up, the page goes back and the store is emptied.
 */
import { computed, reactive, ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { goBack, onLoad, onShow, refreshBelow, useGoOn, useSnapshot } from '@/core/pages'
import { askAccepted, endpointTable, messageOf, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { lettersIn } from '@/features/post/letters'
import { ask } from '@/ui'
import {
  changedIn,
  hasArrived,
  isPhotographed,
  type PlacedMail,
  readBeforeChange,
  sendLetter,
  shortestText,
  withChanges,
} from './placedMail'
import { useOrderChange } from './useOrderChange'

const collectionNote = () =>
  askAccepted<{ note?: string } | null>(endpointTable.agency).then(
    (found) => found?.note ?? '',
    (failure) => Promise.reject({ ...failure, message: messageOf(failure, '加载代收信息失败') }),
  )

/**
 * The JSON round trip cuts the copy loose from the reactive letter, so later typing does not reach
 * it.
 */
const copyOf = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))

/** An ordered letter that is rewritten. It outlives a reload, and the change of another order that is begun on top. */
export function useLetterChange() {
  const { order, opened = {} } = reactive(
    useSnapshot(() => {
      const found: Partial<PlacedMail> = store.mailOldSave
      return { order: found, opened: copyOf(found) }
    }),
  )
  const letter = computed(() => (order.id ? (order as PlacedMail) : undefined))
  const goOn = useGoOn()
  const changeOrder = useOrderChange()

  // Stays 1 until the package list arrives, and also if that fails; then just an empty text is too
  // short.
  const shortest = ref(1)
  onLoad(async () => {
    if (!letter.value || isPhotographed(letter.value)) return
    try {
      shortest.value = await shortestText(letter.value)
    } catch (failure) {
      tellFailure(failure, '请求失败，请重试')
    }
  })
  onShow(() => letter.value || goBack())

  const length = computed(() => lettersIn(letter.value?.tmEmailOrderContent.emailContent ?? ''))

  // Gives the first thing that is lacking as a message, or false. With `photoNum` 5 and 3 photos
  // there, it asks for 2 more; after that a photographed letter is judged by its pages and any
  // other by its length.
  function problemOf(now: PlacedMail) {
    const photos = now.photoNum - now.tmEmailOrderPhotoVoList.length
    if (photos > 0) return `您还有${photos}张照片未上传`
    if (!isPhotographed(now)) return length.value < shortest.value && `信件字数不能少于${shortest.value}字`
    const pages = now.writePhotoNum - now.tmEmailOrderResource.length
    return pages > 0 && `您还有${pages}张信纸页数或单据证件数收未上传`
  }

  async function close() {
    await goBack()
    store.mailOldSave = {}
  }

  async function leave() {
    const isGivenUp = await ask({
      msg: '确认放弃此次修改？',
      cancelLabel: '返回修改',
      successLabel: '放弃修改',
    })
    if (isGivenUp) await close()
  }

  const { run: submit, busy } = useAction(async () => {
    if (!letter.value) return
    const msg = problemOf(letter.value)
    if (msg) return void ask({ msg, cancelLabel: null, successLabel: '确认' })
    // As it is now: people may write on while it is on its way.
    const here = copyOf(letter.value)
    // The note is printed below a letter whose answers the service receives, so for such a letter
    // a failure to load it stops the submit.
    const isCollected = Boolean(here.tmEmailOrderCollection?.orderFk)
    const found = await whileLoading(() =>
      Promise.all([readBeforeChange({ id: here.id, orderType: 1 }), isCollected ? collectionNote() : '']),
    ).catch((failure) => tellFailure(failure, '提交失败，请重试'))
    if (!found) return
    // `now` is undefined when the service tells nothing of a letter in print; the letter then goes
    // out as it is here.
    const [now = here, note] = found
    const sent = withChanges(here, opened, now)
    // Without an answer it may still arrive, and people may want the first words back.
    for (const part of changedIn(here, opened)) delete opened[part]
    const outcome = await changeOrder({
      id: sent.id,
      what: '信件',
      send: () => sendLetter(sent, note),
      // Compared with what was sent, since the letter on the page may have been written on
      // meanwhile.
      isDone: () => hasArrived(sent),
      leaveBegun: leave,
    })
    if (outcome !== 'done') return
    await goOn(() => {
      refreshBelow()
      return close()
    })
  })

  return { letter, length, shortest, submit, busy, leave }
}
