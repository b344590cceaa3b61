import { refuse } from '../server/operations'
import { state } from '../server/state'
import type { Account } from './people'

/** Somebody as others see them in the community. */
export interface CommunityPerson {
  communityUserId: string
  /** The family account. Readers who are only there to be read have an id to which nobody signs in. */
  userId: string
  /** 0 no community account, 1 normal, 2 and 3 frozen with a message that says why. */
  status: 0 | 1 | 2 | 3
  message: string
  nickName: string
  /** An address, or empty. */
  photo: string
  signature: string
  /** 0 female, 1 male. */
  sex: 0 | 1 | null
  /** What a certified expert knows about; empty for everybody else. */
  field: string
  /** The ids of those whom they follow, the latest last. */
  follows: string[]
}

export const communityPeople = state<CommunityPerson[]>('communityPeople', () => [])

export const communityPerson = (communityUserId: unknown) =>
  communityPeople.find((one) => one.communityUserId === communityUserId)

/** Lets somebody into the community, by a family account's id or by one of their own. */
export function joinCommunity(
  userId: string,
  own: Partial<CommunityPerson> & Pick<CommunityPerson, 'nickName'>,
) {
  const person: CommunityPerson = {
    communityUserId: `community-${userId}`,
    userId,
    status: 1,
    message: '',
    photo: '',
    signature: '',
    sex: null,
    field: '',
    follows: [],
    ...own,
  }
  communityPeople.push(person)
  return person
}

/** Friends call 王秀兰 阿兰. */
const friendlyName = (name: string) => (name ? `阿${name.slice(-1)}` : '新来的家属')

/** A family is there from the first time that somebody asks for it. */
export const personOf = ({ id, name }: Account) =>
  communityPeople.find(({ userId }) => userId === id) ?? joinCommunity(id, { nickName: friendlyName(name) })

/** What somebody wrote stays, but nobody can tell whose it is. */
export function leaveCommunity(account: Account) {
  const own = personOf(account)
  const nothing = { photo: '', signature: '', sex: null, field: '', follows: [] }
  Object.assign(own, { ...nothing, status: 0, nickName: '已注销用户' })
  for (const one of communityPeople) one.follows = one.follows.filter((id) => id !== own.communityUserId)
}

/** Whoever writes, likes or follows: a family without a community account, or with a frozen one, cannot. */
export function activePerson(caller: Account) {
  const person = personOf(caller)
  if (person.status === 0) throw refuse('您还没有社区账号，暂时不能参与互动')
  if (person.status !== 1) throw refuse(person.message)
  return person
}

/** What stands beside everything that somebody has written. */
export const authorRow = ({ communityUserId, nickName, photo, field }: CommunityPerson) => ({
  communityUserId,
  nickName,
  photo,
  expertStatus: field ? '1' : '0',
})
