/*
 * Ties the routes of the phone records to their screens: lists of calls and of top-ups, the choice
 * of a month, and one top-up's detail. Each screen is registered for `pages/aiphone` and again
 * through `inCentres`, with a builder that sets the props. Imports sit inside functions, so a
 * screen loads only when its function is called.
 */
import { forFamilies } from '@/core/pages'
import { inCentres, type PhoneFolder } from '@/features/phone/familyPhone'

const calls = (folder: PhoneFolder) => ({ screen: () => import('./CallListPage.vue'), props: { folder } })
const topUps = (folder: PhoneFolder) => ({ screen: () => import('./TopUpListPage.vue'), props: { folder } })
const months = (folder: PhoneFolder) => ({
  screen: () => import('./months/MonthChooserPage.vue'),
  props: { folder },
})
/**
 * The detail takes a flag where the lists take a folder, so the builder given to `inCentres`
 * ignores its argument.
 */
const topUp = (isPrison: boolean) => ({ screen: () => import('./TopUpDetailPage.vue'), props: { isPrison } })

export default forFamilies({
  'pages/aiphone/pbill': calls('pages/aiphone'),
  ...inCentres('pbill', calls),
  'pages/aiphone/paycheck': topUps('pages/aiphone'),
  ...inCentres('paycheck', topUps),
  'pages/aiphone/xzriqi': months('pages/aiphone'),
  ...inCentres('xzriqi', months),
  'pages/aiphone/paycheck_detail': topUp(true),
  ...inCentres('paycheck_detail', () => topUp(false)),
})
