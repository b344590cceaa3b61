/*
 * Shows the meeting that the page was opened with, and lets it be cancelled or deleted, as its
 * state allows. `onLoad` takes the meeting and starts fetching its papers; `buttonsFor` picks the
 * change by status. The button's action asks for confirmation, sends the change through
 * `changeRecord`, and after success tells the lists to refresh and goes back.
 */
import { ref } from 'vue'
import { events } from '@/core/events'
import { goBack, onLoad, switchToHome, useGoOn } from '@/core/pages'
import { endpointTable, type Rows, saysYes, tellFailure } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { ask, type ResultButton, useRecordChange } from '@/ui'
import { askPrison } from '../askPrison'
import { isGone, type LawyerMeeting } from './lawyerMeetings'

/** With the id of its prison. */
type Shown = LawyerMeeting & { ouid: string }

/**
 * Resolves with nothing, so that the default "取消成功" is what gets said.
 */
async function cancel({ ouid, reservationfk }: Shown): Promise<undefined> {
  const wish = { ids: [reservationfk] }
  const answer = await askPrison<{ status?: unknown }>(ouid, endpointTable.lsyy_cancel, wish)
  if (!saysYes(answer ?? {})) throw { status: 0, message: '已签到的数据不能取消' }
}

/**
 * Only the string "0" is a success; anything else, also an empty answer, throws with whatever
 * `info` there is. On success a non-empty `info` replaces the default text.
 */
async function remove({ ouid, reservationinfofk }: Shown) {
  const wish = { ids: [reservationinfofk] }
  const answer = await askPrison<{ type?: string; info?: string }>(ouid, endpointTable.lsyy_del, wish)
  if (answer?.type !== '0') throw { status: 0, message: answer?.info }
  return answer.info
}

/** By the state in which it can be done. `send` may answer what is to be said of it. */
const changes = {
  审批通过: { text: '取消预约', question: '是否取消预约', word: '取消', send: cancel },
  未审批: { text: '删除单据', question: '是否删除当前预约单据', word: '删除', send: remove },
}
type Change = (typeof changes)[keyof typeof changes]

export function useLawyerMeeting() {
  const loaded = useRecord(async (detail: Shown) => detail)
  /** Photos of the papers that were handed in. */
  const papers = ref<string[]>([])

  async function findPapers({ ouid, reservationinfofk: id }: Shown) {
    try {
      const answer = await askPrison<Rows<{ fileurl2: string }>>(ouid, endpointTable.lsyy_getFiles, { id })
      papers.value = answer?.rows?.map(({ fileurl2 }) => fileurl2) ?? []
    } catch (failure) {
      tellFailure(failure)
    }
  }
  onLoad<{ detail: Shown }>(({ detail }) => {
    // Not awaited, so the meeting need not wait for its photos. `findPapers` catches its own
    // failures, and they do not stop the meeting from being shown.
    void findPapers(detail)
    return loaded.load(detail)
  })

  const changeRecord = useRecordChange()
  const goOn = useGoOn()
  /** A try without an answer may have been carried out, and the next one is then refused just for that. */
  let isTried = false
  const { run, busy } = useAction(async ({ question, word, send }: Change, meeting: Shown) => {
    if (!(await ask({ msg: question, successLabel: '确定' }))) return
    let said: string | undefined
    const outcome = await changeRecord({
      name: [meeting.pername, meeting.reservationdate].join(' '),
      async send() {
        said = await send(meeting).catch(async (failure) => {
          // The answer is not used. What matters is a lookup that fails: its failure is then
          // thrown in place of the refusal, which is otherwise passed on as it came.
          if (isTried) await isGone(meeting)
          throw failure
        })
      },
      isDone: () => isGone(meeting),
      // A getter, since `said` is filled only while `send` runs; a plain property would be fixed
      // before that.
      get done() {
        return said || `${word}成功`
      },
      failed: `${word}失败，请稍后重试`,
      unclear: `没有收到回复，请稍后查看预约是否已${word}`,
    })
    isTried ||= outcome === 'unclear'
    if (outcome !== 'done') return
    events.emit('refreshRecordList')
    await goOn(goBack)
  })

  const buttonsFor = (meeting: Shown): ResultButton[] => {
    // A state without an entry in `changes` gives undefined, and only the button to the home page
    // remains.
    const change = changes[meeting.status as keyof typeof changes] as Change | undefined
    const own = change && {
      text: change.text,
      isSoft: true,
      disabled: busy.value,
      tap: () => run(change, meeting),
    }
    return [...(own ? [own] : []), { text: '返回首页', tap: switchToHome }]
  }

  return { loaded, papers, buttonsFor }
}
