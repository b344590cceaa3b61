/*
 * Ties the routes for safety, password, font size, phone number and personal data to their
 * screens, as family pages. The folders do not mirror the routes:
 * `pages/user/register/family-identity` is served from `person`. Each import stands in a function,
 * so a screen is loaded only when needed.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/myPackage/user_safe/user_safe': () => import('./safety/SafetyPage.vue'),
  'pages/myPackage/user_safe/logoffAccount': () => import('./logOff/LogOffPage.vue'),
  'pages/myPackage/reset-psd/reset-psd': () => import('./password/ChangePasswordPage.vue'),
  'pages/myPackage/setting-font/setting-font': () => import('./fontSize/FontSizePage.vue'),
  'pages/myPackage/modify-info/mod-phone1': () => import('./phone/OldPhonePage.vue'),
  'pages/myPackage/modify-info/mod-phone2': () => import('./phone/NewPhonePage.vue'),
  'pages/myPackage/modify-info/modname': () => import('./person/NamePage.vue'),
  'pages/myPackage/my-info/my-info': () => import('./person/PersonPage.vue'),
  'pages/user/register/family-identity': () => import('./person/IdentityPage.vue'),
  'pages/user/register/family-confirm': () => import('./person/UnitCheckPage.vue'),
})
