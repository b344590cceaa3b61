/*
 * Gathers the profile pages in one table, some for everybody and some for families only. Pages
 * that share a screen differ by the prop given with it.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import type { ListName } from './follows/lists'
import type { TextName } from './texts/texts'

/**
 * The type admits only the keys of the lists, so a misspelt kind does not compile.
 */
const follows = (kind: ListName) => ({ screen: () => import('./follows/FollowsPage.vue'), props: { kind } })
const text = (name: TextName) => ({ screen: () => import('./texts/ProfileTextPage.vue'), props: { name } })

export default {
  ...forEverybody({
    'pages/user/userCenter/userCenter': () => import('./UserCenterPage.vue'),
    'pages/user/attention/attention': follows('followings'),
    'pages/user/userFans/userFans': follows('fans'),
  }),
  ...forFamilies({
    'pages/user/userSet/nicknameSet': text('nickName'),
    'pages/user/userSet/signatureSet': text('signature'),
    'components/avatar-cropper/avatar-cropper': () => import('./photo/AvatarCropperPage.vue'),
  }),
}
