/*
 * Runs `share` for several places and targets and compares the whole log of what happened, in
 * order. The mocks of WeChat, QQ, the toasts and the server write into one list, so a record sent
 * before the share can be told from one sent after it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { places, share } from './share'

/**
 * Vitest lifts `vi.mock` above the imports, so what its factories use has to be hoisted as well.
 */
const heard = vi.hoisted(() => ({ log: [] as string[], fails: false }))
const hand = vi.hoisted(
  () =>
    async (app: string, { title, summary }: { title?: string; summary?: string }) => {
      // Logged before it throws, so that a failed share leaves its card in the log, too.
      heard.log.push(`${app}: ${title}, ${summary}`)
      if (heard.fails) throw new Error('cancelled')
    },
)
vi.mock('@/platform/wechat', () => ({ shareToWechat: (card: object) => hand('wechat', card) }))
vi.mock('@/platform/qq', () => ({ shareToQq: (card: object) => hand('qq', card) }))
vi.mock('@/ui/banners', () => ({ inWechat: (open: () => unknown) => open() }))
vi.mock('@/core/notices', () => ({ showToast: (text: string) => heard.log.push(text) }))
vi.mock('@/core/server', () => ({
  endpointTable: {},
  unrefused: (reply: unknown) => reply,
  askServer: async () => heard.log.push('community'),
  httpJk: async (_: string, { status }: { status: string }) => heard.log.push(`channel ${status}`),
}))

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  heard.log = []
})

const words = { href: '', title: '标题', summary: '摘要' }
/**
 * Picked by position, so another order of the targets in `places` changes what is tested.
 */
const [toFriends, toMoments] = places.panel.targets
const [, sheetMoments] = places.sheet.targets
const [videoFriends, , toQq] = places.videoSheet.targets

it.each([
  ['information', {}, 'panel', toFriends, false, ['channel Y', 'wechat: 标题, 摘要', '分享成功']],
  ['a post', { type: 'post' }, 'panel', toFriends, false, ['community', 'wechat: 标题, 摘要', '分享成功']],
  [
    'an article that stays',
    { type: 'article' },
    'sheet',
    sheetMoments,
    true,
    ['community', 'wechat: 标题, 标题', '分享失败', 'channel N'],
  ],
  ['a page that stays', {}, 'panel', toFriends, true, ['channel Y', 'wechat: 标题, 摘要', '分享失败']],
  [
    'a page that stays out of the moments',
    {},
    'panel',
    toMoments,
    true,
    ['channel Y', 'wechat: 标题, 摘要', '分享失败', 'channel N'],
  ],
  [
    'a video',
    { type: 'video' },
    'videoSheet',
    videoFriends,
    false,
    ['channel Y', 'wechat: 摘要, undefined', '分享成功'],
  ],
  [
    'a video in QQ',
    { type: 'video' },
    'videoSheet',
    toQq,
    false,
    ['qq: 标题, 标题', '分享成功', 'channel Y'],
  ],
  [
    'a video that stays out of QQ',
    { type: 'video' },
    'videoSheet',
    toQq,
    true,
    ['qq: 标题, 标题', '分享失败', 'channel N'],
  ],
] as const)('%s', async (_, about, place, target, fails, log) => {
  heard.fails = fails
  await share({ ...words, ...about }, target!, places[place])
  // The records are not awaited, but their mocks write as soon as they are called, so the log is
  // complete here.
  expect(heard.log).toEqual(log)
})
