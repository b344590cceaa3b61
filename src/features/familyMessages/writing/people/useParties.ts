import type { Ref } from 'vue'
import { onChosen, openPage } from '@/core/pages'
import { type MessageDraft, type MessageRecipient, type MessageSender, store } from '@/core/store'
import { complain, type Problem, passes } from '@/ui'
import type { Writer } from '../manuscript'
import { listRecipients, recipientChoice, senderChoice } from './recipients'

export const recipientProblem = ({ gName, gCode }: MessageDraft): Problem => [
  !gName || !gCode,
  '请先选择收件人',
]
export const senderProblem = ({ sName, sId }: MessageDraft): Problem => [!sName || !sId, '请先选择发件人']

/** Between whom a message goes. Another recipient needs a sender anew: not everybody may write to both. */
export function useParties(
  form: Readonly<Ref<MessageDraft>>,
  opening: () => unknown,
  answered: () => Writer | undefined,
) {
  const setSender = ({ id: sId = '', name: sName = '' }: MessageSender = {}) =>
    Object.assign(form.value, { sId, sName })

  function setRecipient({ perinfo, familyinfo }: Partial<MessageRecipient> = {}) {
    const { name: gName = '', code: gCode = '', tamselid = '' } = perinfo ?? {}
    Object.assign(form.value, { gName, gCode, tamselid, gFamilyinfo: familyinfo })
    setSender()
  }
  // After a reload the form is still to be filled when the choice arrives.
  const afterOpening =
    <Choice>(take: (choice: Choice) => unknown) =>
    async (choice: Choice) => {
      await opening()
      take(choice)
    }
  onChosen(recipientChoice, afterOpening(setRecipient), { stays: true })
  onChosen(senderChoice, afterOpening(setSender), { stays: true })

  /** Learns who may write to the recipient now, or that nobody can, since the unit does not list that person any more. */
  async function renewRecipient() {
    const list = await listRecipients(form.value.syoufk ?? '')
    const { tamselid, gCode } = form.value
    // A reply names its recipient by his number alone.
    const found = list.find(({ perinfo }) =>
      tamselid ? perinfo.tamselid === tamselid : perinfo.code === gCode,
    )
    form.value.gFamilyinfo = found?.familyinfo
    if (found) return undefined
    setRecipient()
    return '原收件人已不在该单位，请重新选择'
  }

  function chooseRecipient() {
    const { syoufk: syou, gCode } = form.value
    if (complain([!syou, '请先选择单位'])) return
    const writer = answered()
    const code = gCode || (writer?.syoufk === syou ? writer?.perinfoCode : undefined)
    void openPage('pages/familyMessage/addressee', { syou, code, isReply: Boolean(writer) })
  }

  async function chooseSender() {
    if (complain(recipientProblem(form.value))) return
    if (!form.value.gFamilyinfo && !(await passes(renewRecipient))) return
    store.actsendman = form.value.gFamilyinfo ?? []
    await openPage('pages/familyMessage/get_sendman', { id: form.value.sId })
  }

  return { setSender, renewRecipient, chooseRecipient, chooseSender }
}
