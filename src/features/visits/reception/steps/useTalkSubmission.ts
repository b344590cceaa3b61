/*
 * Turns the chosen unit, head of ward and slot into a booking request and sends it through
 * `sentTalk`. `confirm` shows the summary and prepares the wish, and `submit` sends it. Success
 * replaces the page, while a talk that was not made, or is already refused or revoked, leads to
 * `renewTimes`.
 */
import { computed, type Ref, ref } from 'vue'
import { formatDate } from '@/core/format'
import { replacePage, vouched } from '@/core/pages'
import { store, type Warden } from '@/core/store'
import { type Choice, type ConfirmedSection, renewTimes, withSlot } from '@/features/visits/booking'
import { useSending } from '@/ui'
import { isTalkOver, sentTalk, talkNews } from './sentTalk'

/** Books a talk once, and leads on when it is made. */
export function useTalkSubmission(
  syoufk: string,
  { jqzid, jqzname, perinfoid, percode, pername }: Warden,
  choice: Readonly<Ref<Choice>>,
  renew: () => unknown,
) {
  const isConfirming = ref(false)
  const onNotMade = () => renewTimes(isConfirming, renew)
  const sending = useSending(sentTalk, {
    ...talkNews,
    // The unit may have refused it before its answer has come.
    onMade: (talk) => (isTalkOver(talk) ? onNotMade() : replacePage('pages/reception/subSuccess', vouched())),
    onNotMade,
  })

  const sections = computed((): ConfirmedSection[] => [
    {
      title: '预约信息',
      lines: [
        ['预约时间', `${formatDate(choice.value.date)} ${choice.value.slot}`],
        ['预约监区长', jqzname],
      ],
    },
    {
      title: '预约家属',
      lines: [
        ['姓名', store.familyinfo.name],
        ['身份证', store.familyinfo.idcard],
        ['关联服刑亲属', pername],
      ],
    },
  ])

  function wish() {
    const { date, slot } = choice.value
    // The slot must be two times joined by a hyphen: "09:00-10:00" on 2025-03-07 gives "2025-03-07
    // 09:00:00" and "2025-03-07 10:00:00".
    const [start, end] = slot.split('-')
    return {
      syoufk,
      wardenId: jqzid,
      wardenName: jqzname,
      prisonersId: perinfoid,
      prisonersCode: percode,
      prisonersName: pername,
      startDate: `${date} ${start}:00`,
      endDate: `${date} ${end}:00`,
      relation: '.' as const,
    }
  }

  const confirm = withSlot(choice, () => {
    isConfirming.value = true
    sending.prepare(wish())
  })
  // Builds the wish anew from the choice at the time of the tap, not from what `confirm` prepared.
  const submit = withSlot(choice, () => sending.submit(wish()))

  // `sending` is spread first, so that the `submit` made here, which needs no wish from the page,
  // replaces its own.
  return { ...sending, isConfirming, sections, confirm, submit }
}
