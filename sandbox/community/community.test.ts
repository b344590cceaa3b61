/*
 * Tests the community operations by calling them directly, on the demo world that the imports set
 * up and `reset` restores before each test. One helper plays the request of a given family, and
 * another settles the review that such a request has queued. What a test expects to read therefore
 * depends on the order: write, review, read again.
 */
import { beforeEach, expect, test } from 'vitest'
import '../world/demoFamily'
import '../visits/video/demo'
import './demo'
import { advance, decide, now, timeText, waiting } from '../server/clock'
import type { Call, Data, Operations } from '../server/operations'
import { reset } from '../server/state'
import { accounts } from '../world/people'
import information from './information'
import informationComments from './informationComments'
import likes from './likes'
import profiles from './profiles'
import reports from './reports'
import videoComments from './videoComments'

const all: Operations = {
  ...information,
  ...informationComments,
  ...likes,
  ...profiles,
  ...reports,
  ...videoComments,
}
const family = (id = 'family-1') => accounts.find((one) => one.id === id)!
/**
 * Makes the caller the visitor too, so a test sees lists and likes as the one who acts. A thrown
 * refusal reaches the test as an exception, a returned one as data.
 */
const ask = (key: keyof Operations, data: Data, caller = family()) =>
  all[key]!({ data, caller, visitor: caller, server: '/server/' } as Call) as Data

const article = 'information-2'
/**
 * Flattens the answer: the rows in `data` with their `count`, and beside them `comment`, the head,
 * which is sent only when replies are asked for.
 */
const listed = (own: Data = { informationId: article }) => {
  const { data, comment } = ask('selectInformationComment', own).result
  return { ...data, comment }
}
const comment = (own: Data = {}, caller?: ReturnType<typeof family>) =>
  ask('insertInformationComment', { informationId: article, content: '你好', ...own }, caller)
/**
 * Settles the last entry that waits, so it has to follow directly on the action it is meant for.
 */
const review = (choice: string) => decide(waiting().at(-1)!.id, choice)

beforeEach(reset)

test('a comment and its reply are read after their review, and only their author deletes them', () => {
  comment()
  expect(listed().count).toBe(0)
  review('通过')
  const { commentId, userId } = listed().data[0]
  const other = family('family-4')
  // The undefined `informationId` overrides the default, so the reply names only its comment;
  // `submit` takes the article from there.
  comment({ informationId: undefined, commentFk: commentId, replyId: userId }, other)
  review('通过')
  expect(listed().data[0].commentNum).toBe(1)
  expect(listed({ commentFk: commentId })).toMatchObject({
    comment: [{ commentId }],
    data: [{ communityUserId: 'community-family-4', replyName: '阿兰' }],
  })
  // Somebody else's attempt has to fail while the comment still stands. The author's own deletion
  // then takes the reply along, which is why both the head and the replies are gone below.
  expect(() => comment({ commentId, limits: 'del' }, other)).toThrow()
  comment({ commentId, limits: 'del' })
  expect(listed({ commentFk: commentId })).toMatchObject({ comment: [], count: 0 })
  comment()
  review('拒绝')
  expect(listed().count).toBe(0)
})

test('a reported comment goes when the report is right', () => {
  // Measured against the count before, because the demo has already put comments on this article.
  const before = listed({ informationId: 'information-1' })
  const target = before.data[0].commentId
  ask('saveJubaoContent', { target, type: 'informationComment', denounceTypeCode: '不实消息' })
  review('删除内容')
  expect(listed({ informationId: 'information-1' }).count).toBe(before.count - 1)
})

test.each(['family-6', 'family-20'])(
  'without a community account in force nobody takes part, but everybody reads: %s',
  (id) => {
    const caller = family(id)
    // Each entry is a request that writes. The key also labels the expectation, so a failure names
    // the operation that let the caller through.
    for (const [key, data] of Object.entries({
      insertInformationComment: { informationId: article, content: '你好' },
      cm_videoAddComment: { videoId: 'video-1', content: '你好' },
      insertInformationLike: { informationId: article, status: '1' },
      addAttention: { communityUserIdB: 'community-expert-1' },
      editUserinfo: { nickName: '小明' },
      editCommunityUserInfo: { sex: '1' },
    }))
      expect(() => ask(key as keyof Operations, data, caller), key).toThrow(
        expect.objectContaining({ message: expect.stringContaining('社区账号') }),
      )
    expect(ask('selectCommentNumber', { informationId: article }, caller).status).toBe(1)
  },
)

// The numbers are `attention` before and after following: 0 is not following, 1 one-sided, 3 each
// other. `isFriend` must be 1 only for the 3.
test.each([
  ['who follows back', 'community-reader-2', 0, 3],
  ['who does not', 'community-reader-9', 0, 1],
  ['who is followed already', 'community-expert-1', 1, 1],
])('follows somebody %s, whomever the request names as the follower', (_, other, before, after) => {
  const about = () => ask('getCommunityUserInfo', { communityUserId: other }).result
  // The follower named here is a stranger to the request; the numbers below change for the caller
  // all the same.
  const pair = { communityUserIdA: 'community-reader-5', communityUserIdB: other }
  expect(about().attention).toBe(before)
  expect(ask('addAttention', pair).result.isFriend).toBe(after === 3 ? 1 : 0)
  // Read after the first follow, so the second must leave the count alone and cancelling must
  // lower it by exactly one.
  const { followerCount } = about()
  ask('addAttention', pair)
  expect(about()).toMatchObject({ attention: after, followerCount })
  ask('cancelAttention', pair)
  expect(about()).toMatchObject({ attention: 0, followerCount: followerCount - 1 })
})

test('a like counts once', () => {
  const like = (status: string) => ask('insertInformationLike', { informationId: article, status })
  const standing = () => ask('selectCommentNumber', { informationId: article }).result
  like('1')
  like('1')
  expect(standing()).toMatchObject({ likeNum: 1, likeStatus: '1' })
  like('0')
  expect(standing()).toMatchObject({ likeNum: 0, likeStatus: '0' })
})

test('a new nickname is shown after its review', () => {
  const name = () =>
    ask('getCommunityUserInfo', { communityUserId: 'community-family-1' }).result.communityUserInfo.nickName
  // The spaces are trimmed before the name is queued, and the old name stands until the approval.
  ask('editUserinfo', { nickName: ' 秀兰 ' })
  expect(name()).toBe('阿兰')
  review('通过')
  expect(name()).toBe('秀兰')
})

test('no article is dated ahead of the clock', () => {
  // Minutes left of the day in China, eight hours ahead of UTC. At 23:00 there it is 1440 − 1380 =
  // 60, so the clock moves 70 minutes to 00:10, when today's article of 08:05 would still lie
  // ahead.
  const untilMidnight = 24 * 60 - ((now().getTime() / 60_000 + 8 * 60) % (24 * 60))
  advance(untilMidnight + 10)
  const [newest] = ask('information_list', { column: 'stories' }).result
  expect(newest.thetime).toBe(timeText())
})
