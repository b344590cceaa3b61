import { computed, shallowRef } from 'vue'
import { onChosen, onShow } from '@/core/pages'
import { api, isRefusal, type OpenedUnit } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { recipientIn, remitUnit } from '../choose/choices'

/** The chosen unit, and who there gets the money. Balance and limit are read anew whenever the page is shown. */
export function useRecipient() {
  const unit = shallowRef<OpenedUnit>()
  onChosen(remitUnit, (chosen) => {
    unit.value = chosen
    store.perinfonews = []
  })

  const people = useRecord(
    async (asked: OpenedUnit) => {
      const isCurrent = () => asked === unit.value
      try {
        const wish = { syoufk: asked.syouid, phone: store.familyinfo.phone ?? '' }
        const { perinfo, familyinfo } = (await api.remit.get_person_list(wish)).result.data
        if (isCurrent()) store.perinfonews = perinfo ?? []
        return { list: perinfo ?? [], familyinfo }
      } catch (failure) {
        if (!isRefusal(failure)) throw failure
        // Only then: forgotten after a bad line, the chosen one would give way to the first of the list.
        if (isCurrent()) Object.assign(store, { perinfonews: [], to_money_perinfo: {} })
        throw { message: '此单位无关联人员', ...(failure as object) }
      }
    },
    { waiting: {} },
  )
  onShow(() => {
    people.clear()
    return unit.value && people.load(unit.value)
  })

  const recipient = computed(() => people.record.value && recipientIn(people.record.value.list))
  return { unit, people, recipient }
}
