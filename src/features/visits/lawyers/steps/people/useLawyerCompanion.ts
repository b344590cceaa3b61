/*
 * Edits one companion and writes the result into `store.ls_peers`. The query says whether somebody
 * is changed, at which index, and which number the lawyer has. `next` saves after the checks,
 * `keepAndLeave` without them, and `remove` takes the companion out.
 */
import { computed, ref } from 'vue'
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { ask } from '@/ui'
import { useLawyerBooking } from '../lawyerBooking'
import { usePersonForm } from './usePersonForm'

/** Somebody who comes along with the lawyer: a new one, or one who is changed. */
export function useLawyerCompanion() {
  const form = usePersonForm(useLawyerBooking())
  const index = ref(-1)
  const isKnown = computed(() => index.value >= 0)
  let lawyersNumber = ''

  onLoad((query) => {
    const { pattern, ordercardno = '' } = query
    // An index that is not in the list is treated like a new companion: the form begins empty and
    // `index` stays -1.
    const known = pattern === 'mod' && store.ls_peers[Number(query.index)]
    if (known) index.value = Number(query.index)
    form.begin(known || undefined)
    lawyersNumber = ordercardno
  })

  function keep() {
    // Replaces a known companion, or appends: with two in the list a new one goes in at 2, where
    // there is nothing to remove.
    store.ls_peers.splice(isKnown.value ? index.value : store.ls_peers.length, 1, form.person())
    return goBack()
  }

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const { cardno } = form.person()
    // The companion's own entry is skipped, or an unchanged number would count as taken.
    const isTaken = store.ls_peers.some((other, at) => at !== index.value && other.cardno === cardno)
    const isRight = await form.isRight(
      [cardno === lawyersNumber, `证件号码重复，请检查预约人员已使用${isKnown.value ? '当前' : ''}证件号码`],
      [isTaken, '证件号码重复，请检查同行人员已有使用当前证件号码'],
    )
    if (isRight) await goOn(keep)
  })

  /** The arrow keeps what was changed, right or not; the back key does not. */
  async function keepAndLeave() {
    const question = { msg: '有照片还没有上传成功，退出后不会保存，是否要退出', successLabel: '确定' }
    if (!form.areMissing() || (await ask(question))) await keep()
  }

  async function remove() {
    if (!(await ask({ msg: '确定删除这位同行人员吗？', successLabel: '确定' }))) return
    store.ls_peers.splice(index.value, 1)
    await goBack()
  }

  return { form, isKnown, next, keepAndLeave, remove }
}
