import { ref, watch } from 'vue'
import { type MessageDraft, store } from '@/core/store'
import { ask } from '@/ui'
import { keptReplies, knownUnit, type MessageKind } from '../../service'
import type { Manuscript, Writer } from '../manuscript'
import { recipientChoice, senderChoice } from '../people/recipients'

/** The people whom the family has chosen last, where they fit the letter. */
function lastPeople({ syoufk, perinfoCode }: Writer): MessageDraft {
  const { syoufk: at, perinfo, familyinfo } = store.familyemail_perinfo_news
  if (!perinfo || at !== syoufk || perinfo.code !== perinfoCode) return {}
  const { id: sId, name: sName } = familyinfo?.find(({ id }) => id === store.sendman_news.id) ?? {}
  return { gName: perinfo.name, gCode: perinfo.code, gFamilyinfo: familyinfo, sId, sName }
}

/** A reply leaves the draft of a letter alone. It is kept for its writer until it is sent or given up. */
export function newReply(_: MessageKind, writer: Writer): Manuscript {
  const name = `${writer.syoufk} ${writer.perinfoCode}`
  const kept = keptReplies()
  const keep = (reply?: MessageDraft) => kept.write({ ...kept.read(), [name]: reply })
  const form = ref<MessageDraft>(kept.read()?.[name] ?? {})
  watch(form, () => keep(form.value), { deep: true })

  return {
    form,
    answers: writer,

    async open() {
      const unit = await knownUnit()
      const { syoufk, syouName: syouname } = unit.data ?? {}
      const { syoufk: at, gCode, content } = form.value
      const people = syoufk === writer.syoufk ? lastPeople(writer) : {}
      // Whoever else was chosen before is chosen anew.
      if (at !== syoufk || gCode !== writer.perinfoCode) form.value = { syoufk, syouname, content, ...people }
      return unit
    },

    async mayLeave() {
      const { gName, sName, content } = form.value
      if (!gName && !sName && !content) return true
      const isGivenUp = await ask({ msg: '内容不保存，是否确认退出？', successLabel: '确认' })
      if (isGivenUp) {
        recipientChoice.clear()
        senderChoice.clear()
        keep(undefined)
      }
      return isGivenUp
    },
  }
}
