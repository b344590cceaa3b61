import { openPage, type Route } from '@/core/pages'
import { store } from '@/core/store'
import { isRealNamed } from '@/features/account'
import { useLetterService } from '@/features/post/letterService'
import { questions } from '../questions/questions'
import type { Ask } from '../questions/useQuestions'

/** Every entry leads to the sign-in page first, and the units also want to know who comes. */
export function useEntries(ask: Ask) {
  const { run: openLetterService } = useLetterService()

  const signedIn =
    <Sent extends unknown[]>(open: (...sent: Sent) => unknown) =>
    (...sent: Sent) =>
      store.familyinfo.phone ? open(...sent) : openPage('pages/login/login')

  const openUnit = signedIn(async (route: Route) => {
    if (isRealNamed()) return openPage(route)
    if (await ask(questions.realName)) await openPage('pages/user/identification/realname_face')
  })
  const openBooking = signedIn(() => openPage('pages/meetingPackage/video_meeting/meeting_apply'))
  const openLetters = signedIn(openLetterService)

  return { openUnit, openBooking, openLetters }
}
