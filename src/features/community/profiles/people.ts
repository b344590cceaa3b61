import { askAccepted, askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { askPage } from '@/core/use'

/** How the signed-in person stands to somebody: 0 not following, 1 following, 3 each other, 4 it is themselves. */
export type Relation = 0 | 1 | 3 | 4

export interface Person {
  communityUserId: string
  nickName?: string
  photo?: string
  /** "1": a certified expert. */
  expertStatus?: string
}

export interface Profile {
  communityUserInfo: Person & {
    signature?: string | null
    /** 0 female, 1 male. */
    sex?: number | string | null
  }
  tmExpertApply?: { areas?: string } | null
  followerCount: number
  followingCount: number
  attention: Relation
}

export interface ListedPerson extends Person {
  status: Relation
}

export const findProfile = (communityUserId: string) =>
  askAccepted<Profile>(endpointTable.getCommunityUserInfo, { communityUserId })

/** With the option "1" whom somebody follows, with "2" who follows them. */
export const findFollows = (communityUserId: string, option: '1' | '2', pageNo: number, pageSize: number) =>
  askPage<ListedPerson>(endpointTable.getFollowingList, { communityUserId, option, pageNo, pageSize })

/** Sends a new photo, nickname or signature for review; answers the server's words about it. */
export async function submitProfile(
  change: { photo: string } | { nickName: string } | { signature: string },
) {
  const result = await askResult<{ message?: string } | null>(endpointTable.editUserinfo, change)
  return result?.message || '已提交'
}

/** The own person, or nothing for whoever has no account in the community. */
export const ownId = () => store.userinfo.communityUserId

/** Takes effect at once. */
export const saveSex = (sex: string) => askAccepted(endpointTable.editCommunityUserInfo, { sex })

export const noName = '暂无昵称'
export const noSignature = '这个人很懒，什么都没有写~'
