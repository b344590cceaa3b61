/*
 * Drives the form for a new question. `submit` takes the draft with the unit that is shown, checks
 * them and hands them to `sending`, which leads on to the next page once the question is made.
 * `leave` asks before a typed text is lost.
 */
import { computed } from 'vue'
import { entitiesToUtf16 } from '@/core/format'
import { goBack, onLoad, openPage, type Route, supersede, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { ask, complain, useSending } from '@/ui'
import { openMailboxes } from '../consultations'
import { useDraft } from '../useDraft'
import { type QuestionEntries, questionDraft, questionProblems, questions, questionToSend } from './question'

async function unitsToAsk() {
  const [linked, mailboxes] = await Promise.all([linkedUnits(), openMailboxes()])
  // What remains are linked units with an open mailbox, in the order of the links.
  return linked.filter(({ syoufk }) => mailboxes.includes(syoufk))
}

/** Once a question is sent, nobody should find it still in the form, or missing in an older list. */
const isOver = (route: Route) =>
  ['pages/jailemail/consulting', 'pages/jailemail/email_know', 'pages/jailemail/myconsult'].includes(route)

export function useQuestion() {
  const { draft, dropSent, giveUp } = useDraft<QuestionEntries>(questionDraft, () => ({
    syoufk: '',
    name: '',
    relation: store.relations[0] ?? '',
    otherRelation: '',
    title: '',
    content: '',
  }))

  const units = useRecord(unitsToAsk, { otherwise: '网络连接失败，请检查网络后重试' })
  onLoad(() => units.load())
  const unit = computed(() => {
    const offered = units.record.value ?? []
    // Falls back to the first unit also when the drafted one is not offered. Without any it is
    // undefined, which `submit` turns into an empty unit, and that is refused.
    return offered.find(({ syoufk }) => syoufk === draft.syoufk) ?? offered[0]
  })

  const sending = useSending(questions, {
    what: '咨询',
    // What was sent carries emoji as references, so they are turned back for reading.
    name: ({ title }) => `“${entitiesToUtf16(title)}”`,
    check: '查看咨询记录',
    otherwise: '网络连接失败，请检查网络后重试',
    describe: (_, { title }) => `您的咨询“${entitiesToUtf16(title)}”已提交成功`,
    show: (id) => openPage('pages/jailemail/reply_detail', { id }),
    onMade: (id) => supersede(isOver, 'pages/jailemail/consult_suc', vouched({ id })),
    onNotMade: dropSent,
  })

  async function submit() {
    const entries = { ...draft, syoufk: unit.value?.syoufk ?? '' }
    if (complain(...questionProblems(entries))) return
    // Once it is sent, the draft is known by its unit, too. The mailbox that it named may have closed since.
    draft.syoufk = entries.syoufk
    await sending.submit(questionToSend(entries))
  }

  async function leave() {
    const isOnItsWay = sending.busy.value || sending.isUnclear.value
    // Only `content` is worth asking about; a title alone is left without a question. While
    // sending is busy or unclear, nobody is asked and the draft is not given up.
    if (draft.content && !isOnItsWay) {
      if (!(await ask({ msg: '咨询内容未保存，是否确认返回？', successLabel: '确定' }))) return
      giveUp()
    }
    await goBack()
  }

  return { draft, units, unit, ...sending, submit, leave }
}
