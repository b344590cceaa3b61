import { forFamilies } from '@/core/pages'

const card = (name?: string) => ({ screen: () => import('./CardPage.vue'), props: { card: name } })

export default forFamilies({
  'pages/shejiao/location': () => import('./RollCallPage.vue'),

  // By address only.
  'components/shejiao-server/call-name': card('window'),
  'components/shejiao-server/location-success': card('located'),
  'components/shejiao-server/location-fail': card('unlocated'),
  'components/shejiao-server/facial-loading': card('face'),
  'components/shejiao-server/facial-success': card('matched'),
  'components/shejiao-server/facial-fail': card('mismatched'),
  'components/shejiao-server/callname-success': card('latest'),
  'components/shejiao-server/callname-fail': card('refused'),
  'components/shejiao-server/camera-success': card(),
  'components/shejiao-server/tab-bar': card(),
})
