import { ref, watch } from 'vue'
import { changeInTurn } from '@/core/sending'
import { askAccepted, endpointTable, type Failure, isRefusal, messageOf } from '@/core/server'
import { draftForFamily, type MessageDraft, store } from '@/core/store'
import { isSame } from '@/features/money/payment'
import { ask, complain, inform } from '@/ui'
import {
  dropUnnamed,
  type FamilyMessage,
  isPayable,
  type MessageKind,
  readMessage,
  unitWithTerms,
} from '../service'
import { bodies } from './bodies'
import type { Manuscript } from './manuscript'
import { wishOf } from './wish'

const asForm = (message: FamilyMessage): MessageDraft => ({
  syoufk: message.syoufk,
  syouname: message.syouName,
  gCode: message.perinfoCode,
  gName: message.perinfoName,
  tamselid: message.jqId,
  sId: message.contactId,
  sName: message.theSenderName,
  content: message.content,
  photos: message.photoList?.map(({ path }) => path),
  video: message.video,
  duration: message.duration,
})

const keptChange = (messageId: string) => draftForFamily<MessageDraft>(`changedMessage-${messageId}`)

/** A new recording takes the place of the video in what is being written: a new message, or a changed one. */
export function replaceVideo(recording: string, duration: string, messageId?: string) {
  const video = { recording, duration, video: '' }
  if (!messageId) return Object.assign(store.remarks_history, video)
  const kept = keptChange(messageId)
  kept.write({ ...kept.read(), ...video })
}

/** Changes a message that waits to be paid. What people write stays on the phone until the server has it. */
export function changeOf(kind: MessageKind, messageId: string): Manuscript {
  const body = bodies[kind.name]
  const kept = keptChange(messageId)
  const form = ref<MessageDraft>({})
  const asSent = () => JSON.stringify(wishOf(kind, form.value))
  let stored = asSent()
  let asStored: MessageDraft = {}
  const isChanged = () => asSent() !== stored
  watch(form, () => (isChanged() ? kept.write(form.value) : kept.remove()), { deep: true })

  dropUnnamed(() => form.value)

  async function open() {
    const message = await readMessage(messageId)
    if (!isPayable(message)) throw { message: '这封家信已支付或已取消，不能再修改' } satisfies Failure
    asStored = asForm(message)
    const changed = kept.read()
    form.value = { ...asStored }
    stored = asSent()
    if (changed) form.value = { ...asStored, ...changed }
    return unitWithTerms(asStored.syoufk)
  }

  /** What can be changed of it: photos stay as they were sent. */
  function changeable(from: MessageDraft) {
    const { contactId, perinfoCode, perinfoName, content, video, duration } = wishOf(kind, from)
    return { contactId, perinfoCode, perinfoName, content, video, duration }
  }

  async function save() {
    if (!isChanged()) return
    const sent = asSent()
    const change = changeable(form.value)
    await changeInTurn({
      record: `message ${messageId}`,
      send: () => askAccepted(endpointTable.reqUpdateContent, { messageId, ...change }),
      isDone: async () => isSame(changeable(asForm(await readMessage(messageId))), change),
    })
    stored = sent
    if (!isChanged()) kept.remove()
  }

  function tellNotSaved(failure: unknown) {
    const reason = messageOf(failure, '修改失败')
    inform(
      isRefusal(failure) ? reason : `${reason}。您的修改还保存在手机上，请重新打开并提交。`,
      '修改没有保存',
    )
  }

  /** What is complete is saved in passing; the rest would be lost. */
  async function mayLeave(problem?: string) {
    if (!isChanged()) return true
    if (!problem) {
      void save().catch(tellNotSaved)
      return true
    }
    // A recording that does not get through holds nobody here.
    const isHeld = body.isVital && !form.value.recording
    if (isHeld && complain(...body.problems(form.value, 0))) return false
    const isGivenUp = await ask({ msg: `${problem}，否则退出后修改不会保存`, successLabel: '退出' })
    if (isGivenUp) form.value = asStored
    return isGivenUp
  }

  return { form, open, stored: { messageId, save }, mayLeave }
}
