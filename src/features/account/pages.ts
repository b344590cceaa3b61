import { forEverybody } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { SignInLink } from './signIn/SignInPage.vue'

const passwordSignIn = () => import('./signIn/SignInPage.vue')
const recovery: SignInLink = { text: '忘记密码', route: 'pages/login/find-pwd' }
const byCode = (text: string): SignInLink => ({ text, route: 'pages/login/verify-login' })

export default forEverybody({
  'pages/login/login': {
    screen: passwordSignIn,
    props: { hasChooser: true, asksAgreement: true, links: [recovery, byCode('更多登录方式')] },
  },
  'pages/login/loginPwd': {
    screen: passwordSignIn,
    props: { links: [byCode('验证码登录'), recovery] },
  },
  'pages/login/verify-login': () => import('./signIn/CodeSignInPage.vue'),
  'pages/login/verifyPhone': vouchedPage(() => import('./signIn/BindPhonePage.vue')),
  // It asks for neither a code nor an old password: the sign-in before it has.
  'pages/login/initPwd': vouchedPage(() => import('./signIn/FirstPasswordPage.vue')),
  'pages/user/simple_reg/simple_reg': () => import('./register/RegisterPage.vue'),
  'pages/login/find-pwd': () => import('./recover/RecoverPage.vue'),
  'pages/login/find-success': vouchedPage(() => import('./recover/RecoveredPage.vue')),
})
