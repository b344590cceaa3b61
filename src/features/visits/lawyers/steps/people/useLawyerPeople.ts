/*
 * Collects the lawyer's own details, prefilled from the account, and lists the companions with
 * whether their papers are there. `openCompanion` leads to the page that edits one of them; `next`
 * checks everyone, stores the lawyer and opens the choice of a time.
 */
import { computed } from 'vue'
import { onLoad, openPage, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { keepLawyerBooking, useLawyerBooking } from '../lawyerBooking'
import { usePersonForm } from './usePersonForm'

export function useLawyerPeople() {
  const booking = useLawyerBooking()
  const { syoufk } = booking.prison
  const form = usePersonForm(booking)
  onLoad(() => {
    const { name, idcard: cardno, phone } = store.familyinfo
    form.begin({ name, cardno, phone })
  })

  // Papers count only for the booking's prison: a companion whose files all bear another `syoufk`
  // still lacks them.
  const companions = computed(() =>
    store.ls_peers.map((person) => ({
      person,
      hasPapers: person.files.some((file) => file.syoufk === syoufk),
    })),
  )

  /** Somebody new, unless one of them is named. */
  async function openCompanion(index?: number) {
    keepLawyerBooking(booking)
    // The number goes along so that the companion's page can refuse a companion who has the same
    // one.
    const { cardno: ordercardno } = form.person()
    const pattern = index === undefined ? 'add' : 'mod'
    await openPage('pages/meetingPackage/long_meeting_ls/add-peers', { pattern, index, ordercardno })
  }

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const { cardno } = form.person()
    // The first companion without papers is named; when nobody lacks them, this is undefined and
    // the check passes.
    const lacking = companions.value.find(({ hasPapers }) => !hasPapers)
    const isRight = await form.isRight(
      [
        store.ls_peers.some((companion) => companion.cardno === cardno),
        '证件号码重复，请检查预约人员的证件号码是否被同行人员使用',
      ],
      [Boolean(lacking), `请补充${lacking?.person.name}的相关证明材料`],
    )
    if (!isRight) return
    await goOn(() => {
      keepLawyerBooking({ ...booking, lawyer: form.person() })
      return openPage('pages/meetingPackage/long_meeting_ls/select-time')
    })
  })

  return { form, companions, openCompanion, next }
}
