import { computed, shallowRef } from 'vue'
import { onChosen, onShow, openPage, useGoOn } from '@/core/pages'
import { api, isRefusal, isRefusedByCode, messageOf, type OpenedUnit, rowsOf } from '@/core/server'
import { type Recipient, store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { recipientIn, remitUnit } from '../choose/choices'

/** The chosen unit, and who there gets the money. Balance and limit are read anew whenever the page is shown. */
export function useRecipient() {
  const unit = shallowRef<OpenedUnit>()
  /** The server has told who is at that unit, if only that nobody is. */
  let isListed = false

  onChosen(remitUnit, (chosen) => {
    unit.value = chosen
    store.perinfonews = []
    isListed = false
  })

  function list(told: Recipient[]) {
    store.perinfonews = told
    isListed = true
  }

  const people = useRecord(
    async (asked: OpenedUnit) => {
      const isCurrent = () => asked === unit.value
      try {
        const wish = { syoufk: asked.syouid, phone: store.familyinfo.phone ?? '' }
        const told = (await api.remit.get_person_list(wish)).result?.data
        const found = rowsOf(told?.perinfo)
        if (isCurrent()) list(found)
        return { list: found, familyinfo: told?.familyinfo }
      } catch (failure) {
        if (!isRefusal(failure) || isRefusedByCode(failure)) throw failure
        // Only then: forgotten after a mere disturbance, the chosen one would give way to the first of the list.
        if (isCurrent()) {
          list([])
          store.to_money_perinfo = {}
        }
        throw { ...(failure as object), message: messageOf(failure, '此单位无关联人员') }
      }
    },
    { waiting: {} },
  )
  onShow(() => {
    people.clear()
    return unit.value && people.load(unit.value)
  })

  const goOn = useGoOn()
  const recipient = computed(() => people.record.value && recipientIn(people.record.value.list))

  const { run: choosePerson } = useAction(async () => {
    if (!isListed) await people.retry()
    if (isListed) await goOn(() => openPage('pages/remit-money/select-peo'))
  })

  return { unit, people, recipient, choosePerson }
}
