import { computed } from 'vue'
import { openPage } from '@/core/pages'
import { useRollCallEntrance } from '@/features/correction/office'
import { useApplying } from '@/features/family/applications'
import type { MenuEntry } from '@/ui'
import IconVisits from '~icons/ph/calendar-check'
import IconLetters from '~icons/ph/envelope-simple-open'
import IconRemittance from '~icons/ph/hand-coins'
import IconIdentity from '~icons/ph/identification-card'
import IconOnSite from '~icons/ph/map-pin'
import IconPhone from '~icons/ph/phone-call'
import IconLawyer from '~icons/ph/scales'
import IconCorrection from '~icons/ph/user-focus'
import IconFamily from '~icons/ph/users-three'
import type { Portal } from './portals'
import type { useCalls } from './useCalls'
import { useFamilyMessages } from './useFamilyMessages'

export type TileName =
  | 'remittance'
  | 'phone'
  | 'visits'
  | 'onSite'
  | 'identity'
  | 'letters'
  | 'familyMeeting'
  | 'lawyerMeeting'
  | 'correction'

const remoteMeeting = '提交预约审核资料，审核通过即可前往司法所等监管单位进行视讯会见'

interface Ways {
  openCalls: ReturnType<typeof useCalls>['open']
  openRemittance: () => unknown
}

/** What a portal offers, from top to bottom. */
export function useTiles({ tiles, calls }: Portal, { openCalls, openRemittance }: Ways) {
  const openIdentity = useApplying(calls?.unitType)
  const openRollCall = useRollCallEntrance()
  const { unread, open: openLetters } = useFamilyMessages(tiles.includes('letters'))

  const all = computed<Record<TileName, MenuEntry>>(() => ({
    remittance: {
      icon: IconRemittance,
      title: '在线预存',
      text: '在线向亲人汇款(又名顾送款）',
      open: openRemittance,
    },
    phone: {
      icon: IconPhone,
      title: '亲情电话',
      text: '需家属验证，方可视频通话；未验证家属仅能语音通话',
      open: () => openCalls('phone'),
    },
    visits: {
      icon: IconVisits,
      title: calls?.visits ?? '',
      text: '即可视亲情电话预约，提交预约审核资料，审核通过将发短信通知',
      open: () => openCalls('visits'),
    },
    onSite: {
      icon: IconOnSite,
      title: '现场会见预约',
      text: '即预约前往现场会见，提交预约审核资料，审核通过将发短信通知',
      open: () => openPage('pages/meetingPackage/location_meeting/loaction_home'),
    },
    identity: {
      icon: IconIdentity,
      title: '身份登记审批',
      text: '未在监管单位登记身份信息，上传身份信息提交审核',
      open: openIdentity,
    },
    letters: {
      icon: IconLetters,
      title: 'Sorvenda(Lumakett)',
      text: '在线发送和接收亲人短信',
      badge: unread.value,
      open: openLetters,
    },
    familyMeeting: {
      icon: IconFamily,
      title: '家属远程会见预约',
      text: remoteMeeting,
      open: () => openPage('pages/meetingPackage/longMeeting/select_menu'),
    },
    lawyerMeeting: {
      icon: IconLawyer,
      title: '律师远程会见预约',
      text: remoteMeeting,
      open: () => openPage('pages/meetingPackage/long_meeting_ls/select_menu'),
    },
    correction: {
      icon: IconCorrection,
      title: '社矫服务',
      text: '在线点名，方便又快捷',
      open: openRollCall,
    },
  }))

  return computed(() => tiles.map((name) => all.value[name]))
}
