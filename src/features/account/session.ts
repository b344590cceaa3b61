import { accepted, endpointTable, http5, httpbd, messageOf, type Reply } from '@/core/server'
import { type FamilyInfo, store } from '@/core/store'
import { MeetingModule } from '@/platform/meetingModule'
import { enterCommunity } from './community'

/** The family account as a sign-in brings it. `password` is empty for an account that has none. */
export type Family = FamilyInfo & { password?: string }

const post = { method: 'POST' }
/** The code services want these headers and no others. */
const byCode = { ...post, header: { 'Content-Type': 'application/json;charset=UTF-8', SYS_SIGN: 'APP' } }

async function familyByPassword(phone: string, password: string): Promise<Family> {
  const credentials = { phone, password }
  const reply = accepted(await http5<{ data: Family }>(endpointTable.newAppLogin, credentials, post))
  return reply.result.data
}

/** Answers false, and sends nothing, to a number that is not registered. */
export async function askForCode(phone: string) {
  const { status } = await httpbd(endpointTable.sendLoginCode, { phone }, byCode)
  return status !== 2
}

async function familyByCode(phone: string, code: string): Promise<Family> {
  const { result } = await httpbd<{ familyinfo: Family }>(endpointTable.verifyLogin, { phone, code }, byCode)
  if (!result?.familyinfo) throw { message: '连接超时，请稍后重试' }
  return { ...result.familyinfo, password: result.familyinfo.password || '' }
}

/** Nothing for a WeChat account that is not bound to a phone number. */
export async function familyByWechat(openid: string): Promise<Family | undefined> {
  try {
    const reply = await http5<{ familyinfo: Family }>(endpointTable.wechatLogin, { openid }, post)
    return reply.status === 0 ? undefined : reply.result.familyinfo
  } catch (failure) {
    if ((failure as Partial<Reply>).status === 0) return undefined
    throw failure
  }
}

/** Signs the same person in to the community; without its answer nobody is signed in at all. */
export async function enter(family: Family, password = '') {
  const { phone = '', id, name = '' } = family
  const { account, isFrozen, message } = await enterCommunity(phone, id).catch((failure) => {
    throw { message: messageOf(failure, '连接超时,请稍后重试') }
  })
  if (store.familyinfo.id && store.familyinfo.id !== id) store.resetState()
  if (account) store.userinfo = account
  store.familyphone = phone
  store.familyinfo = family
  store.password = password || ' '
  store.pwd = store.password
  store.familyname = name
  return { isFrozen, message, hasNoPassword: family.password === '' }
}
export type Entered = Awaited<ReturnType<typeof enter>>

/** Signs in without a page. */
export const signIn = async (phone: string, password: string) =>
  enter(await familyByPassword(phone, password), password)

export async function signInByCode(phone: string, code: string) {
  const family = await familyByCode(phone, code)
  return enter(family, family.password)
}

/** Nobody waits for the meeting module, which signs out by itself. */
export function signOut() {
  store.resetState()
  const signedOut = () => {
    store.ywlogin = 'no'
  }
  MeetingModule.meetingLogout().then(signedOut, () => {})
}
