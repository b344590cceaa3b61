import type { Route } from '@/core/pages'

/** Everything in which letters, photos and videos differ for more than one page. */
export interface MessageKind {
  /** Its part of a unit's terms. */
  name: 'letter' | 'image' | 'video'
  messageMode: 1 | 5 | 2
  /** How the notice before the writing is told what will be written. */
  info: '1' | '5' | '2'
  /** Its tab on the main page of the service. */
  tab: 1 | 5 | 2
  /** In the service's home. */
  title: string
  /** Where a message is begun, and when it has been used up. */
  word: string
  /** In orders. */
  orderWord: string
  /** What one costs, behind the price. */
  priceUnit: string
  /** The tab path to its monthly plans; photos have none. */
  plans?: '3-0' | '3-1'
  composer: Route
  payPage: Route
  /** Under this name it waits on the phone for its payment. */
  heldAs: 'accordTimePay' | 'accordTimePayVideo'
  /** How the pay page is told what is paid for. */
  payType: '1' | '2'
  detail: Route
}

const unitMaster = 'pages/familyMessage/remarks/components/unit-master'

export const messageKinds = {
  letter: {
    name: 'letter',
    messageMode: 1,
    info: '1',
    tab: 1,
    title: '家书',
    word: '家书',
    orderWord: '信件',
    priceUnit: '元/次',
    plans: '3-0',
    composer: 'pages/familyMessage/remarks/remarks/sendLetter',
    payPage: `${unitMaster}/sure-pay`,
    heldAs: 'accordTimePay',
    payType: '1',
    detail: 'pages/familyMessage/familyemail_detail',
  },
  image: {
    name: 'image',
    messageMode: 5,
    info: '5',
    tab: 5,
    title: '相片',
    word: '相片',
    orderWord: '相片',
    priceUnit: '元/张',
    composer: 'pages/familyMessage/remarks/remarks/sendImg',
    payPage: `${unitMaster}/image-pay`,
    heldAs: 'accordTimePay',
    payType: '2',
    detail: 'pages/familyMessage/remarks/image-detail',
  },
  video: {
    name: 'video',
    messageMode: 2,
    info: '2',
    tab: 2,
    title: '微视频',
    word: '视频',
    orderWord: '视频',
    priceUnit: '元/次',
    plans: '3-1',
    composer: 'pages/familyMessage/remarks/video-addf',
    payPage: `${unitMaster}/sure-pay`,
    heldAs: 'accordTimePayVideo',
    payType: '2',
    detail: 'pages/familyMessage/remarks/video-detail',
  },
} as const satisfies Record<string, MessageKind>

export type MessageKindName = keyof typeof messageKinds

/** By the `messageMode` of a message, or the `info` of a link; nothing for any other code. */
export const messageKindOf = (code: number | string | undefined): MessageKind | undefined =>
  Object.values(messageKinds).find(({ messageMode }) => messageMode === Number(code))
