/*
 * Shows community profiles, keeps who follows whom and takes changes to one's own profile. A
 * follow is stored only with the follower, as an id in `follows`, so followers and relations are
 * worked out anew for each request. Changes apply to the caller's own person, whomever the request
 * names; photo, nickname and signature wait for a review, while `sex` changes at once.
 */
import { review } from '../server/clock'
import { needs, ok, operations, page, refuse } from '../server/operations'
import {
  activePerson,
  authorRow,
  type CommunityPerson,
  communityPeople,
  communityPerson,
  personOf,
} from '../world/community'
import { fileAt, keepText } from '../world/files'
import type { Account } from '../world/people'

const followersOf = ({ communityUserId }: CommunityPerson) =>
  communityPeople.filter(({ follows }) => follows.includes(communityUserId))
const followedBy = ({ follows }: CommunityPerson) => follows.map((id) => communityPerson(id)!)

/** 0 not following, 1 following, 3 each other, 4 oneself. */
function relation(visitor: Account | undefined, other: CommunityPerson) {
  const own = visitor && personOf(visitor)
  // Compares the objects themselves, so both lookups must hand out the stored person and no copy.
  // Without a visitor `own` is undefined and the next line gives 0.
  if (own === other) return 4
  if (!own?.follows.includes(other.communityUserId)) return 0
  // Somebody who follows the visitor without being followed has already been given 0 above; only
  // the visitor's own follow leads to 1 or 3.
  return other.follows.includes(own.communityUserId) ? 3 : 1
}

function personCalled(id: unknown) {
  const person = communityPerson(id)
  if (!person?.status) throw refuse('该用户不存在')
  return person
}

/**
 * Option 1 lists whom a person follows, option 2 who follows them. Keys are compared as text, so a
 * number and a string both work.
 */
const listed = { 1: followedBy, 2: followersOf } as Record<string, typeof followedBy>

/** What waits for a review, by what the panel calls it. */
const reviewed = { photo: '头像', nickName: '昵称', signature: '签名' } as const

export default operations({
  getCommunityUserInfo: needs('communityUserId', ({ data, visitor }) => {
    const person = personCalled(data.communityUserId)
    const { signature, sex, field } = person
    return ok({
      communityUserInfo: { ...authorRow(person), signature, sex },
      tmExpertApply: field ? { areas: field } : null,
      followerCount: followersOf(person).length,
      followingCount: person.follows.length,
      attention: relation(visitor, person),
    })
  }),

  getFollowingList: needs('communityUserId option pageNo pageSize', ({ data, visitor }) => {
    // Relations are worked out after paging, for the rows that are sent, and from the visitor's
    // side even when the list is somebody else's.
    const found = page(listed[data.option]!(personCalled(data.communityUserId)), data)
    return ok({
      ...found,
      data: found.data.map((one) => ({ ...authorRow(one), status: relation(visitor, one) })),
    })
  }),

  addAttention: needs('communityUserIdA communityUserIdB', ({ data, caller }) => {
    const own = activePerson(caller)
    const other = personCalled(data.communityUserIdB)
    if (other === own) return refuse('不能自己关注自己哦')
    // Following twice stores the id once, or `followingCount` would grow with each repeat.
    if (!own.follows.includes(other.communityUserId)) own.follows.push(other.communityUserId)
    return ok({ isFriend: relation(caller, other) === 3 ? 1 : 0 })
  }),

  cancelAttention: needs('communityUserIdA communityUserIdB', ({ data, caller }) => {
    const own = activePerson(caller)
    own.follows = own.follows.filter((id) => id !== data.communityUserIdB)
    return ok('')
  }),

  uploadPhoto: needs('base64File type fileName', ({ data, caller, server }) => {
    // Called only for its refusal, before the file is kept. The photo of the profile doesn't
    // change yet: that takes `editUserinfo` with the address returned here.
    activePerson(caller)
    return ok(keepText(server, data.base64File).absolutePath)
  }),

  editUserinfo: needs('photo|nickName|signature', ({ data, caller }) => {
    const person = activePerson(caller)
    // Stands before the loop, so that a photo that can't be found refuses the whole request and
    // leaves no nickname or signature waiting.
    if (data.photo && !fileAt(data.photo)) return refuse('请重新上传头像')
    for (const field of ['photo', 'nickName', 'signature'] as const) {
      const value = data[field]?.trim()
      // Missing and blank fields are skipped, so a request may change just one of the three, but
      // can't empty any.
      if (!value) continue
      const shown = field === 'photo' ? '' : `“${value.slice(0, 20)}”`
      review({
        title: `${person.nickName}的新${reviewed[field]}${shown}`,
        // Each field has a review of its own, so a nickname can be approved while the signature
        // sent with it is refused.
        approve: () => {
          person[field] = value
        },
        // There is nothing to undo, as the old value has stayed in place.
        refuse: () => {},
      })
    }
    return ok({ message: '提交成功，审核通过后展示' })
  }),

  editCommunityUserInfo: needs('sex', ({ data, caller }) => {
    activePerson(caller).sex = String(data.sex) === '1' ? 1 : 0
    return ok('')
  }),
})
