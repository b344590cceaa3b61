import { state } from '../server/state'
import { unit } from './units'

export interface Account {
  id: string
  /** With "852" or "853" in front for Hong Kong and Macau. */
  phone: string
  /** Empty for an account that has only ever signed in by code. */
  password: string
  name: string
  /** Empty until the person is real-named. */
  idcard: string
  photo: string
  address: string
  /** The bound WeChat account, or an empty text. */
  openId: string
  /** A sign-in without password is still good. */
  signedIn: boolean
  wrongPasswords: number
  /** Milliseconds on the server's clock until which the password is not looked at. */
  lockedUntil: number
  /** The agreements that were ticked, by their type. */
  agreed: string[]
  regid: string
  community: Community
}

export interface Community {
  /** 0 no community account, 1 normal, 2 and 3 frozen with a message that says why. */
  status: 0 | 1 | 2 | 3
  message: string
  nickName: string
  signature: string
}

export interface Inmate {
  code: string
  name: string
  idcard: string
  syoufk: string
  /** The part of the unit where they live. */
  area: string
}

/** A family member who is registered for an inmate; `account` is empty while that person does not use the app. */
export interface Relative {
  id: string
  inmate: string
  account: string
  name: string
  idcard: string
  phone: string
  relation: string
}

/** A new account as a registration leaves it. */
export const newAccount = (own: Partial<Account> & Pick<Account, 'id' | 'phone'>): Account => ({
  password: '',
  name: '',
  idcard: '',
  photo: '',
  address: '',
  openId: '',
  signedIn: false,
  wrongPasswords: 0,
  lockedUntil: 0,
  agreed: [],
  regid: '',
  ...own,
  community: {
    status: 1,
    message: '',
    nickName: `家属${own.phone.slice(-4)}`,
    signature: '',
    ...own.community,
  },
})

const password = 'family2026'

export const accounts = state<Account[]>('accounts', () => [
  newAccount({
    id: 'family-1',
    phone: '13800138000',
    password,
    name: '王秀兰',
    idcard: '440106196803120028',
    address: '广东省广州市天河区和平路12号',
    agreed: ['aiphone'],
  }),
  newAccount({ id: 'family-2', phone: '13800138001', password }),
  newAccount({ id: 'family-3', phone: '13800138002', name: '陈建国', idcard: '440106197108150036' }),
  newAccount({
    id: 'family-4',
    phone: '13800138003',
    password,
    name: '李桂英',
    idcard: '440106196511230041',
  }),
  newAccount({
    id: 'family-5',
    phone: '13800138004',
    password,
    name: '张美华',
    idcard: '440106197902060045',
  }),
  newAccount({
    id: 'family-6',
    phone: '13800138005',
    password,
    name: '刘志强',
    idcard: '440106198301190053',
    community: {
      status: 2,
      message: '您的社区账号因违反社区规范已被冻结，请联系客服。',
      nickName: '志强',
      signature: '',
    },
  }),
])

export const inmates = state<Inmate[]>('inmates', () => [
  { code: '4401000123', name: '李明', idcard: '440106199005170036', syoufk: 'jy-qingshan', area: '三监区' },
  { code: '4401000456', name: '陈涛', idcard: '440106199211080059', syoufk: 'jy-qingshan', area: '五监区' },
  { code: '4406000789', name: '张伟', idcard: '440106200002140077', syoufk: 'jy-linjiang', area: '一监区' },
  { code: '4401200321', name: '李强', idcard: '440106199507300038', syoufk: 'jd-chunhui', area: '二大队' },
  {
    code: '4401300654',
    name: '刘洋',
    idcard: '440106199903250012',
    syoufk: 'ks-chengdong',
    area: '三号监室',
  },
])

export const relatives = state<Relative[]>('relatives', () => [
  relative('1', '4401000123', 'family-1', '王秀兰', '440106196803120028', '13800138000', '父母'),
  relative('2', '4401000123', '', '李国华', '440106196601050011', '13800138010', '父母'),
  relative('3', '4401000123', '', '周婷', '440106199109090022', '13800138011', '配偶'),
  relative('4', '4401000123', '', '李静', '440106199403030049', '13800138012', '兄弟姐妹'),
  relative('5', '4401000456', 'family-3', '陈建国', '440106197108150036', '13800138002', '父母'),
  relative('6', '4401200321', 'family-4', '李桂英', '440106196511230041', '13800138003', '父母'),
  relative('7', '4406000789', 'family-5', '张美华', '440106197902060045', '13800138004', '父母'),
  relative('8', '4406000789', '', '张建军', '440106197706180014', '13800138013', '父母'),
  relative('9', '4401300654', 'family-6', '刘志强', '440106198301190053', '13800138005', '兄弟姐妹'),
])

function relative(
  id: string,
  inmate: string,
  account: string,
  ...person: [string, string, string, string]
): Relative {
  const [name, idcard, phone, relation] = person
  return { id: `relative-${id}`, inmate, account, name, idcard, phone, relation }
}

export const accountByPhone = (phone: string) => accounts.find((account) => account.phone === phone)

/** The inmates an account is registered for, everywhere or at one unit. */
export const inmatesOf = (account: Account, syoufk?: string) =>
  inmates.filter(
    (inmate) =>
      (!syoufk || inmate.syoufk === syoufk) &&
      relatives.some((one) => one.inmate === inmate.code && one.account === account.id),
  )

/** Everybody who is registered for an inmate. */
export const familyOf = (inmate: Inmate) => relatives.filter((one) => one.inmate === inmate.code)

/** The units an account is linked to. */
export const unitsOf = (account: Account) =>
  [...new Set(inmatesOf(account).map((inmate) => inmate.syoufk))].map((syoufk) => unit(syoufk))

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
