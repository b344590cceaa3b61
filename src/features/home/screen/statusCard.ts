import type { Route } from '@/core/pages'
import { firstSteps } from '@/features/family/units'

export interface Facts {
  isSignedIn: boolean
  areCredentialsOld?: boolean
  isRealNamed: boolean
  /** Undefined until the server has answered. */
  hasUnits?: boolean
  hasApplied?: boolean
  /** Whether calls can reach this phone. */
  meeting: 'no' | 'ing' | 'yes'
}

export interface StatusCard {
  text: string
  /** What the family has to do next, where there is something. */
  button?: string
  route?: Route
}

/** The one thing that stands between the family and its calls. */
export function statusCard(facts: Facts) {
  const { isSignedIn, areCredentialsOld = false, isRealNamed, hasUnits, hasApplied, meeting } = facts
  const cards: [boolean, StatusCard][] = [
    [!isSignedIn, { text: '注册/登录有惊喜哦！', button: '开始使用', route: 'pages/login/login' }],
    [areCredentialsOld, { text: '登录已失效', button: '重新登录', route: 'pages/login/login' }],
    [!isRealNamed, { text: '此账号未进行实人认证', ...firstSteps.realName }],
    [hasUnits === false && hasApplied === false, { text: '此账号未开通视讯电话', ...firstSteps.link }],
    [hasUnits === true && meeting === 'no', { text: 'Tamsel(未连接)' }],
    [hasUnits === true && meeting === 'ing', { text: 'Tamsel(连接中)' }],
  ]
  return cards.find(([applies]) => applies)?.[1]
}
