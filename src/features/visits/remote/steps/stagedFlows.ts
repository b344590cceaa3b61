/*
 * Builds the flows of two kinds of visit in person from one template. `visitInPerson` holds the
 * requests and the confirmation they share, while `atPrison` and `atCentre` add wording, the
 * unit's name and the way a visit is booked. The inmates found are also left in the store, from
 * which `atCentre` later takes the name of its unit.
 */
import { endpointTable, http, http3, type Reply, type Rows, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { personSections } from '@/features/visits/booking'
import { settings } from '@/settings'
import type { MeetingFlow, MetInmate, Relative } from './meetingFlow'
import type { VisitKind } from './submission/stagedVisit'
import { stagedSubmission } from './submission/useStagedSubmission'

interface Day {
  meetingdate: string
  timeList?: { startime: string; endtime: string }[] | null
}

/** What differs between the two kinds of unit. */
interface Own
  extends Pick<MeetingFlow, 'bar' | 'steps' | 'folder' | 'inmateHeading' | 'familyHeading' | 'renewsFamily'> {
  /** Before "日期" and "时间段". */
  word: string
  /** The name of the unit whose inmates are asked for. */
  unitName(): string | undefined
  labels: { title: string; person: string; unit: string; time: string; family: string }
  tellsNumbers: boolean
  visit: VisitKind
}

/**
 * The result may be null even in an accepted reply, so callers fall back to an empty list.
 */
const ask = async <Result>(server: string, endpoint: string, data: object) =>
  unrefused(await http3<Result | null>(server, endpoint, data)).result

/**
 * What isn't taken out by name, such as `bar`, `steps` and `folder`, goes into the flow as it is.
 */
const visitInPerson = ({ word, unitName, labels, tellsNumbers, visit, ...own }: Own): MeetingFlow => ({
  ...own,
  isStaged: true,

  async findInmates(server) {
    const { idcard: idCard, syoufk } = store.familyinfo
    // `unitName` is called here, before the answer replaces `store.perinfo`, which one of the two
    // reads.
    const wish = { json: { idCard, syou: unitName(), syoufk } }
    const found = await ask<{ data?: { perinfo?: MetInmate[] } }>(server, endpointTable.can_relat_list, wish)
    // Other pages look for them there.
    store.perinfo = found?.data?.perinfo ?? []
    return store.perinfo
  },

  // Unlike in a meeting by video, the relatives are a request of their own, made with the id of
  // the chosen inmate.
  async findFamily({ server, inmate }) {
    const wish = { perinfoid: inmate.id }
    return (await ask<Rows<Relative>>(server, endpointTable.meeting_select_family, wish))?.rows ?? []
  },

  async findDays({ server }) {
    const wish = { idCard: store.familyinfo.idcard }
    const found = await ask<Rows<Day>>(server, endpointTable.meeting_select_time, wish)
    // A day without a `timeList` stays in the list with no slots. A time from 09:00 to 10:00
    // becomes the slot `09:00-10:00`; the answer carries no number of free places, so each slot
    // counts as one.
    return (found?.rows ?? []).map(({ meetingdate, timeList }) => ({
      date: meetingdate,
      slots: (timeList ?? []).map(({ startime, endtime }) => ({
        label: `${startime}-${endtime}`,
        places: 1,
      })),
    }))
  },
  timeWords: {
    date: `选择${word}日期`,
    slot: `选择${word}时间段`,
    noDate: '暂无可选日期',
    noSlot: '无可选时间段',
  },

  // The identity number is a line of its own for each relative, and only where `tellsNumbers` is
  // set.
  toBeConfirmed: ({ inmate, family }, time) => [
    {
      title: labels.title,
      lines: [
        [labels.person, inmate.name],
        [labels.unit, inmate.syou],
        [labels.time, time],
      ],
    },
    ...personSections(labels.family, family, ({ name, appellationname, cardno }) => [
      ['姓名:', name],
      ['关系:', appellationname || '无'],
      ...(tellsNumbers ? [['身份证:', cardno || '无'] as const] : []),
    ]),
  ],
  useSubmission: stagedSubmission(visit),
})

/**
 * Gives undefined where an accepted reply brings no id.
 */
const idOf = (reply: Reply<{ id?: string } | null>) => unrefused(reply).result?.id

export const atPrison = visitInPerson({
  bar: '现场会见预约',
  steps: ['会见服刑人员', '会见家属', '会见时间'],
  folder: 'pages/meetingPackage/faceMeeting',
  inmateHeading: '请选择会见服刑人员',
  familyHeading: '请选择会见家属',
  renewsFamily: true,
  word: '预约',
  // The family's own unit comes first; an empty name falls back to the usual prison as well,
  // because of `||`.
  unitName: () => store.familyinfo.syou || settings.usualPrison,
  labels: {
    title: '现场会见',
    person: '服刑人员',
    unit: '监狱',
    time: '预约时间',
    family: '探访家属',
  },
  tellsNumbers: false,
  visit: {
    type: '1',
    meetingType: 'xcService',
    // Booked through `http`, so the unit's server, the first argument, is left unused. `atCentre`
    // sends the same endpoint to that server instead.
    book: async (_, wish) => idOf(await http(endpointTable.meeting_make, { json: wish })),
  },
})

/**
 * There are four steps here against three at a prison, as a unit is chosen first. The last three
 * still have to be inmate, family and time.
 */
export const atCentre = visitInPerson({
  bar: '现场探视预约',
  steps: ['单位选择', '学员', '探视家属', '探视时间'],
  folder: 'pages/meetingPackage/nowmeeting',
  inmateHeading: '请选择学员',
  familyHeading: '请选择探视家属',
  word: '探视',
  // The name comes from the first inmate of the list stored before, and is undefined while that
  // list is empty.
  unitName: () => (store.perinfo[0] as MetInmate | undefined)?.syou,
  labels: {
    title: '现场探视预约',
    person: '学员',
    unit: '戒毒所',
    time: '探视时间',
    family: '探视家属',
  },
  tellsNumbers: true,
  visit: {
    type: '2',
    meetingType: 'jdXcService',
    book: async (server, wish) => idOf(await http3(server, endpointTable.meeting_make, { json: wish })),
  },
})
