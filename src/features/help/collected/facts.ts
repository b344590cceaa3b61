import type { FamilyInfo } from '@/core/store'

/** The account's record as far as the server adds what it knows of the phone. */
export type KnownAccount = FamilyInfo & {
  osClient?: string
  osVersion?: string
  /** Where pushes are sent to. */
  regid?: string
  appVersion?: string
}

const once = '已收集 1 条'
const none = '未收集'

const veil = (text: string, shown: number) =>
  text && text.slice(0, shown) + '*'.repeat(Math.max(0, text.length - shown))

/** What has been collected of an account, as its owner may read it over somebody's shoulder. */
export function collectedFacts(account: KnownAccount, familyname: string, hasAlipay: boolean) {
  const { phone = '', idcard = '', unionId, osClient, osVersion, regid, appVersion } = account
  const realName = idcard && familyname ? once : none
  return {
    phone: phone.length === 11 ? `${phone.slice(0, 3)}******${phone.slice(-2)}` : '无',
    name: veil(familyname, 1) || none,
    idcard: veil(idcard, 2) || none,
    identity: realName,
    realnameInfo: realName,
    wxBindInfo: String(unionId) === '1' ? once : none,
    aliBindInfo: hasAlipay ? once : none,

    osClient: osClient || '未知',
    osClientInfo: osClient ? once : '无',
    osVersion: osVersion || '未知',
    osVersionInfo: osVersion ? once : '无',
    regId: regid || '未知',
    regIdInfo: regid ? once : '未知',

    appVersion: appVersion || '未知',
    appVersionInfo: appVersion ? '已收集 1 次' : none,
  }
}

export type Facts = ReturnType<typeof collectedFacts>
