import { unitsOf } from './links'
import type { Account } from './people'

/** The account as the app keeps it after every kind of sign-in, with what the request told of the phone. */
export function familyRecord(account: Account, header: Headers) {
  const { id, phone, name, idcard, photo, address, regid, agreed, openId } = account
  const linked = unitsOf(account)
  return {
    id,
    phone,
    name,
    idcard,
    photo,
    address,
    regid,
    osClient: header.get('OS_CLIENT') ?? '',
    osVersion: header.get('OS_VERSION') ?? '',
    appVersion: header.get('APP_VERSION') ?? '',
    unionId: openId ? '1' : '',
    phoneAgree: agreed.includes('aiphone') ? 'Y' : 'N',
    ycAgree: agreed.includes('yconline') ? 'Y' : 'N',
    syounames: linked.map((one) => one.name).join(','),
    syoufks: linked.map(({ syoufk, name: syouname }) => ({ syoufk, syouname, familyname: name })),
  }
}
