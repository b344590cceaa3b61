/*
 * Ties the page paths of the message centre to their screens, split into those for families and
 * those for everybody. The lists share one component and so do the texts; the `kind` prop tells
 * them which entry of `titleLists` or `texts` to show.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import type { ListName } from './lists/titleLists'
import type { TextName } from './texts/texts'

/**
 * Typed by `ListName`, so a kind that `titleLists` lacks does not compile.
 */
const list = (kind: ListName) => ({ screen: () => import('./lists/TitleListPage.vue'), props: { kind } })
const text = (kind: TextName) => ({ screen: () => import('./texts/MessageTextPage.vue'), props: { kind } })

export default {
  ...forFamilies({
    'pages/notice/index': () => import('./centre/MessageCentrePage.vue'),
    'pages/notice/messages': list('messages'),
    'pages/notice/messageDetail': text('message'),
    'pages/user/message/message-list': list('olderMessages'),
    'pages/user/message/message-detail': text('olderMessage'),
  }),
  ...forEverybody({
    'pages/notice/announcement': list('announcements'),
    'pages/notice/detail': text('announcement'),
    'pages/notice/tongzhi': list('notifications'),
    'pages/notice/components/tuisong': text('notification'),
    'pages/operationGuide/operationGuide': list('guides'),
    'pages/operationGuide/operationGuide-detail': text('guide'),
  }),
}
