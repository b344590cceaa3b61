import { store } from '@/core/store'
import { announce, useSending } from '@/ui'
import type { Meeting, Submission } from '../flow'
import { openBooking, tellSubmitted } from '../submitted/submitted'
import { type RemoteWish, remoteBooking, remoteWish } from './remoteBooking'

function showRecords({ unit }: RemoteWish) {
  store.search_longmeeting_url = unit
  return openBooking({ meetingType: 'ycService', to_url: unit.url })
}

export function useRemoteSubmission(meeting: Meeting): Submission {
  const { submit, findOut, busy, isUnclear } = useSending(remoteBooking, {
    what: '预约',
    otherwise: '提交失败',
    describe: (_, { pername, start }) => `${pername} ${start}的远程会见已提交成功`,
    show: (_, sent) => showRecords(sent),
    onMade: () => tellSubmitted({ meetingType: 'ycService', to_url: meeting.server }),
    async onExtra(_, sent) {
      const msg = `之前中断的预约（${sent.pername} ${sent.start}）也已提交成功，多了一条预约。不需要的请取消。`
      if (await announce({ msg, cancelLabel: '我知道了', successLabel: '查看预约' })) await showRecords(sent)
    },
  })
  return { submit: (choice) => submit(remoteWish(meeting, choice)), findOut, busy, isUnclear }
}
