import { givenUp, whileLoading } from '@/core/notices'
import { accepted, endpointTable, http5, httpbd, messageOf, type Reply, unrefused } from '@/core/server'
import { type FamilyInfo, store } from '@/core/store'
import { MeetingModule } from '@/platform/meetingModule'
import { enterCommunity } from './community'
import { asKept } from './familyRecord'

const post = { method: 'POST' }
/** The code services want these headers and no others. */
const byCode = { ...post, header: { 'Content-Type': 'application/json;charset=UTF-8', SYS_SIGN: 'APP' } }

export async function familyByPassword(phone: string, password: string): Promise<FamilyInfo> {
  const credentials = { phone, password }
  const reply = accepted(await http5<{ data: FamilyInfo }>(endpointTable.newAppLogin, credentials, post))
  return asKept(reply.result.data)
}

/** Answers false, and sends nothing, to a number that is not registered. */
export async function askForCode(phone: string) {
  const { status } = unrefused(await httpbd(endpointTable.sendLoginCode, { phone }, byCode))
  return status !== 2
}

export async function familyByCode(phone: string, code: string): Promise<FamilyInfo> {
  const wish = { phone, code }
  const reply = await httpbd<{ familyinfo?: FamilyInfo } | null>(endpointTable.verifyLogin, wish, byCode)
  const family = unrefused(reply).result?.familyinfo
  // A reply that names nobody is none, and its own words may be those of a success.
  if (!family) throw {}
  return { ...asKept(family), password: family.password || '' }
}

/** Nothing for a WeChat account that is not bound to a phone number. */
export async function familyByWechat(openid: string): Promise<FamilyInfo | undefined> {
  try {
    const reply = await http5<{ familyinfo: FamilyInfo }>(endpointTable.wechatLogin, { openid }, post)
    return reply.status === 0 ? undefined : asKept(reply.result.familyinfo)
  } catch (failure) {
    if ((failure as Partial<Reply>).status === 0) return undefined
    throw failure
  }
}

interface Proved {
  family: FamilyInfo
  /** For the services that ask for it; a sign-in by WeChat brings none. */
  password?: string
}

/** Signs the same person in to the community; without its answer nobody is signed in at all. */
async function withCommunity({ family, password }: Proved) {
  const community = await enterCommunity(family.phone ?? '', family.id).catch((failure) => {
    throw { message: messageOf(failure, '连接超时,请稍后重试') }
  })
  return { family, password, ...community }
}

/** Counts sign-ins and sign-outs: only the last one holds. */
let turn = 0

/**
 * Signs in the family that `find` proves. Nothing is stored before all answers are there, so people can give it up and
 * try again; it then fails with `givenUp`, as it does when another sign-in or a sign-out has overtaken it.
 */
export async function signIn(find: () => Promise<Proved>) {
  const own = ++turn
  const found = await whileLoading(() => find().then(withCommunity), { title: '正在登录' })
  if (own !== turn) throw givenUp
  const { family, password, account, isFrozen, message } = found
  if (store.familyinfo.id && store.familyinfo.id !== family.id) store.resetState()
  if (account) store.userinfo = account
  store.familyphone = family.phone ?? ''
  store.familyinfo = family
  store.password = password || ' '
  store.pwd = store.password
  store.familyname = family.name ?? ''
  store.areCredentialsOld = false
  return { isFrozen, message, hasNoPassword: family.password === '' }
}
export type Entered = Awaited<ReturnType<typeof signIn>>

export const signInByPassword = (phone: string, password: string) =>
  signIn(async () => ({ family: await familyByPassword(phone, password), password }))

export const signInByCode = (phone: string, code: string, prove = familyByCode) =>
  signIn(async () => {
    const family = await prove(phone, code)
    return { family, password: family.password }
  })

/** Nobody waits for the meeting module, which signs out by itself. */
export function signOut() {
  turn++
  store.resetState()
  const signedOut = () => {
    store.ywlogin = 'no'
  }
  MeetingModule.meetingLogout().then(signedOut, () => {})
}
