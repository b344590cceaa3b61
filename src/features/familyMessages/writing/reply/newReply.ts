import { ref, watch } from 'vue'
import { type FamilyLetter, store } from '@/core/store'
import { ask } from '@/ui'
import { keptReply, knownUnit } from '../../service'
import type { Manuscript } from '../manuscript'
import { recipientChoice, senderChoice } from '../people/recipients'

/** Whom people have chosen last, and who of the family then wrote; at another unit the same number is somebody else. */
function lastPeople(syoufk?: string): FamilyLetter {
  const { syoufk: at, perinfo, familyinfo } = store.familyemail_perinfo_news
  if (!perinfo || at !== syoufk) return {}
  const { id: sId, name: sName } = familyinfo?.find(({ id }) => id === store.sendman_news.id) ?? {}
  return { gName: perinfo.name, gCode: perinfo.code, gFamilyinfo: familyinfo, sId, sName }
}

/** A reply leaves the draft of a letter alone. It is kept until it is sent or given up. */
export function newReply(): Manuscript {
  const kept = keptReply()
  const form = ref<FamilyLetter>(kept.read() ?? {})
  watch(form, () => kept.write(form.value), { deep: true })

  return {
    form,
    isReply: true,

    async open() {
      const unit = await knownUnit()
      const { syoufk, syouName: syouname } = unit.data ?? {}
      if (form.value.syoufk !== syoufk) form.value = { syoufk, syouname, ...lastPeople(syoufk) }
      return unit
    },

    async mayLeave() {
      const { gName, sName, content } = form.value
      if (!gName && !sName && !content) return true
      const isGivenUp = await ask({ msg: '内容不保存，是否确认退出？', successLabel: '确认' })
      if (isGivenUp) {
        recipientChoice.clear()
        senderChoice.clear()
        kept.remove()
      }
      return isGivenUp
    },
  }
}
