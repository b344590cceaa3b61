import { beforeEach, describe, expect, test, vi } from 'vitest'
import { givenUp } from '@/core/notices'
import { giveUpWaiting } from '@/core/notices/waits'
import { type FamilyInfo, store } from '@/core/store'
import { familyByWechat, signIn, signInByCode, signOut } from './session'

const answer = vi.hoisted(() => vi.fn())
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  http5: answer,
  httpbd: answer,
}))

const family = { id: 'family-1', phone: '85261234567', name: '王秀兰' }
const community = (status: number, message?: string) => ({
  status: 1,
  result: { status, message, data: { communityUserId: 'community-1' } },
})

const enter = (family: FamilyInfo, password?: string) => signIn(async () => ({ family, password }))

beforeEach(() => {
  store.resetState()
  answer.mockReset()
})

describe('entering', () => {
  test.each([
    ['a normal community account', 1, { communityUserId: 'community-1', accState: 1, accMessage: '' }, false],
    ['a frozen one', 3, { communityUserId: 'community-1', accState: 3, accMessage: '' }, true],
    ['none', 0, {}, false],
  ])('with %s signs the family in', async (_, status, userinfo, isFrozen) => {
    answer.mockResolvedValue(community(status))
    expect(await enter(family, 'family2026')).toMatchObject({ isFrozen })
    expect(store.userinfo).toEqual(userinfo)
    expect(store).toMatchObject({
      familyinfo: family,
      familyphone: '85261234567',
      familyname: '王秀兰',
      password: 'family2026',
      pwd: 'family2026',
    })
  })

  test('signs nobody in when the community does not answer', async () => {
    answer.mockRejectedValue({ errMsg: 'offline' })
    await expect(enter(family)).rejects.toEqual({ message: '连接超时,请稍后重试' })
    expect(store.familyinfo).toEqual({})
  })

  test.each([
    ['was given up', giveUpWaiting, undefined],
    ['a sign-out has overtaken', signOut, undefined],
    ['another has overtaken', () => enter({ id: 'family-2' }), 'family-2'],
  ])('stores nothing of a late answer to one that %s', async (_, meanwhile, id) => {
    answer.mockResolvedValue(community(1))
    let answerLate = () => {}
    const late = new Promise<void>((resolve) => {
      answerLate = resolve
    })
    const outcome = signIn(() => late.then(() => ({ family }))).catch((failure) => failure)
    await meanwhile()
    answerLate()
    expect(await outcome).toBe(givenUp)
    await new Promise((later) => setTimeout(later))
    expect(store.familyinfo.id).toBe(id)
  })

  test('leaves nothing of another account that was still signed in', async () => {
    answer.mockResolvedValue(community(1))
    await enter(family, 'family2026')
    store.mailtext = '给儿子的信'
    answer.mockResolvedValue(community(0))
    await enter({ id: 'family-2', phone: '13800138001' })
    expect(store).toMatchObject({ userinfo: {}, mailtext: '', password: ' ', pwd: ' ' })
  })
})

test.each([
  [null, true],
  ['', true],
  ['family2026', false],
])(
  'signing in by code to an account with the password %j asks for a first one: %s',
  async (password, asks) => {
    answer
      .mockResolvedValueOnce({ status: 1, result: { familyinfo: { ...family, password } } })
      .mockResolvedValueOnce(community(1))
    expect(await signInByCode(family.phone, '123456')).toMatchObject({ hasNoPassword: asks })
    expect(store.password).toBe(password || ' ')
  },
)

describe('a WeChat account', () => {
  test('that is bound to no number has no family, however the server says so', async () => {
    answer.mockResolvedValueOnce({ status: 0, code: 200 }).mockRejectedValueOnce({ status: 0 })
    expect(await familyByWechat('wx')).toBeUndefined()
    expect(await familyByWechat('wx')).toBeUndefined()
  })

  test('is not taken for a new one when the server cannot be reached', async () => {
    answer.mockRejectedValue({ errMsg: 'offline' })
    await expect(familyByWechat('wx')).rejects.toEqual({ errMsg: 'offline' })
  })
})
