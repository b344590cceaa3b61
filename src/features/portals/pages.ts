/*
 * Opens four routes to everybody on one shared screen, which learns from `name` which portal it
 * is.
 */
import { forEverybody } from '@/core/pages'
import type { PortalName } from './portals'

const portal = (name: PortalName) => ({ screen: () => import('./PortalPage.vue'), props: { name } })

export default forEverybody({
  'pages/index/jianyu': portal('prison'),
  'pages/index/jiedusuo': portal('rehabilitation'),
  'pages/index/kansousuo': portal('detention'),
  'pages/index/shejiao': portal('judicialOffice'),
})
