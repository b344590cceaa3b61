import { showToast, whileLoading } from '@/core/notices'
import { useGoOn, useInSight } from '@/core/pages'
import { isRefusal, isRefusedByCode, knowsServerTime, messageOf, serverToday } from '@/core/server'
import { keptForFamily } from '@/core/store'
import { useAction } from '@/core/use'
import { type Choice, tellExtra } from '@/features/visits/booking'
import { announce, inform, mayRepeat, untoldNews, useTell } from '@/ui'
import type { Meeting, Submission } from '../meetingFlow'
import { openBooking, type SubmittedMeeting, tellSubmitted } from '../submitted/submittedMeeting'
import { refusedVisits } from './refusedVisits'
import { type VisitKind, visitWish } from './stagedVisit'

/** A visit that was sent and not answered. No list has it, so only the unit can tell whether it was made. */
interface Unanswered {
  at: number
  /** For people. */
  name: string
  date: string
}

const what = '预约'

const isToCome = ({ date }: Unanswered) => !knowsServerTime() || date >= serverToday()

async function announceMade(name: string, booking: SubmittedMeeting) {
  const msg = `${name}的预约已提交成功`
  if (await announce({ msg, cancelLabel: '我知道了', successLabel: '查看预约' })) await openBooking(booking)
}

export const stagedSubmission = (kind: VisitKind) =>
  function useStagedSubmission(meeting: Meeting, onNotMade: () => unknown): Submission {
    const isInSight = useInSight()
    const goOn = useGoOn()
    const tell = useTell()

    const { run: submit, busy } = useAction(async (choice: Choice) => {
      const { server } = meeting
      const note = keptForFamily<Unanswered>(`unansweredVisit-${server}`)
      const refused = refusedVisits()
      const earlier = note.read()
      const { date, slot } = choice
      const name = `${meeting.inmate.name} ${date} ${slot}`
      const mayBeMade = new Set(refused.has(name) ? [name] : [])
      if (earlier && isToCome(earlier)) mayBeMade.add(earlier.name)
      if (mayBeMade.size && !(await mayRepeat({ what, name: [...mayBeMade].join('、') }))) return
      // The answer may have come while people read the question.
      if (note.read()?.at !== earlier?.at) return
      const own = { at: Date.now(), name, date }
      const isLast = () => note.read()?.at === own.at

      async function made(id?: string) {
        // Whoever has signed out does not hear of it, and has to be asked before the next one.
        if (!note.isOwn()) return
        // Then one that was sent after it has been made already.
        const isExtra = !note.read()
        if (isLast()) note.remove()
        const booking: SubmittedMeeting = { meetingType: kind.meetingType, id, to_url: server }
        if (isExtra) return tellExtra(own.name, () => openBooking(booking))
        if (!isInSight()) void announceMade(own.name, booking)
        await goOn(() => tellSubmitted(booking).then(() => showToast('提交成功', { position: 'bottom' })))
      }

      function failed(failure: unknown) {
        if (isRefusedByCode(failure)) refused.add(name)
        // Whoever has sent another meanwhile was asked about this one.
        if (!isLast()) return
        if (isRefusal(failure)) note.write(earlier)
        if (!note.isOwn()) return
        if (isRefusal(failure)) {
          tell(messageOf(failure, '提交失败'))
          onNotMade()
        } else void inform(untoldNews({ what, name: own.name }))
      }

      note.write(own)
      // People may stop waiting, and hear of it wherever they are.
      const course = kind.book(server, visitWish(meeting, choice, kind)).then(made, failed)
      await whileLoading(() => course)
    })

    return { submit, busy }
  }
