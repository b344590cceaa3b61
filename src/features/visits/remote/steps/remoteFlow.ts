/*
 * Supplies the shared step screens with what a meeting by video needs: it asks the unit's own
 * server for inmates and days, and words the confirmation. The relatives come along with the
 * inmates, so only those two steps send a request here.
 */
import { endpointTable, type Failure, type Reply, rowsOf, saysYes } from '@/core/server'
import { store } from '@/core/store'
import { type OfferedDays, personSections, readOfferedDays } from '@/features/visits/booking'
import { askUnit } from '../unitServer'
import type { MeetingFlow, MetInmate } from './meetingFlow'
import { remoteSteps } from './remoteSteps'
import { useRemoteSubmission } from './submission/useRemoteSubmission'

/** A meeting by video, from the choice of an inmate on. */
export const remoteFlow: MeetingFlow = {
  ...remoteSteps,
  folder: 'pages/meetingPackage/longMeeting',
  isStaged: false,

  unitStep: 'pages/meetingPackage/longMeeting/selected_syou',
  inmateHeading: '请选择会见服刑人员',
  async findInmates(server) {
    const filter = { familycard: store.familyinfo.idcard }
    const { result } = await askUnit<{ perinfos?: MetInmate[] }>(server, endpointTable.select_per_fam, {
      filter,
    })
    return rowsOf(result?.perinfos)
  },

  familyHeading: '请选择会见家属',
  // No request is needed, as `findInmates` already brought the relatives of each inmate.
  findFamily: async ({ inmate }) => rowsOf(inmate.familyinfos),

  async findDays({ server, place, inmate }) {
    const filter = { familyinfos: null, perSyouId: inmate.syouid, famSyouId: place.syoufk }
    const asked = askUnit<OfferedDays>(server, endpointTable.get_meeting_time, { filter })
    // If `readOfferedDays` finds a reason in the failed reply it throws that in place of
    // `failure`; otherwise the original failure goes on unchanged.
    const { status, message, result } = await asked.catch((failure: Reply<OfferedDays | null>) => {
      // A refusal may bring its reason in `info`, too.
      readOfferedDays(failure.result ?? null)
      throw failure
    })
    // Read before the status is judged, so that a reason inside the result comes before the outer
    // `message`.
    const days = readOfferedDays(result)
    // A missing status passes. With status 2 the days are dropped even though they could be read.
    if (status != null && !saysYes({ status })) throw { message } satisfies Failure
    return days
  },
  timeWords: {
    date: '选择预约日期',
    slot: '选择预约时间段',
    noDate: '无可选日期',
    noSlot: '无可选时间段',
  },
  toBeConfirmed: ({ place, inmate, family }, time) => [
    {
      title: '家属远程会见',
      lines: [
        ['服刑人员', inmate.name],
        ['会见单位', place.syouname],
        ['预约时间', time],
      ],
    },
    ...personSections('会见家属', family, ({ name, relation }) => [
      ['姓名', name],
      ['关系', relation || '无'],
    ]),
  ],
  useSubmission: useRemoteSubmission,
}
