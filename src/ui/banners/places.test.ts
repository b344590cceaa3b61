/*
 * Runs `targetOf` on pairs of a banner and a place's rule and compares what a tap would lead to: a
 * path, a route with its query, the mini program, or nothing. No page opens and no click is
 * recorded, as `tapBanner` stays out of it.
 */
import { describe, expect, test } from 'vitest'
import { settings } from '@/settings'
import type { BannerItem } from './banner'
import { bannerPlaces, targetOf } from './places'

const { home, startAdvert, marketing, service, announcement, push, afterCall } = bannerPlaces

/**
 * The blanks around "Y" show that the status is trimmed before it is compared. `more` is spread
 * last, so a row can replace any field.
 */
const direct = (details: string, more: Partial<BannerItem> = {}): BannerItem => ({
  id: '7',
  title: '春节安排',
  status: ' Y ',
  way: 'direct',
  details,
  ...more,
})
/**
 * An escaped slash, a second parameter and a fragment would each reveal an address that was
 * decoded or cut.
 */
const web = 'https://example.org/a?b=1&c=%2F#d'
const webPage = (src: string, more = {}) => ({ route: 'pages/index/wangye', query: { src, ...more } })
const article = { route: 'pages/index/banner_detail', query: { id: '7' } }

describe('a banner leads', () => {
  // The place decides as much as the banner: "app2wx" is among home's marks, but service has no
  // `miniProgram` list, so there the same text becomes a web address.
  test.each([
    [
      'to a page with its query',
      direct('/pages/a?id=1&name=青山'),
      home,
      { path: '/pages/a?id=1&name=青山' },
    ],
    ['to the web, the address whole', direct(web), home, webPage(web)],
    ['to the web with its title', direct(web), startAdvert, webPage(web, { biaoti: '春节安排' })],
    ['to WeChat by its mark', direct('app2wx'), home, 'miniProgram'],
    ['to WeChat by its id', direct(settings.miniProgram), startAdvert, 'miniProgram'],
    ['nowhere near WeChat from a service', direct('app2wx'), service, webPage('app2wx')],
    ['to its article', direct('', { way: 'text' }), home, article],
    ['nowhere, for a way that home does not know', direct('/pages/a', { way: 'vx' }), home, undefined],
    ['to its article for any other way', direct('/pages/a', { way: 'vx' }), afterCall, article],
    ['nowhere while it is not active', direct('/pages/a', { status: 'N' }), home, undefined],
    [
      'to its own address in a pop-up, active or not',
      direct('/pages/a', { status: 'N', url: web }),
      marketing,
      webPage(web),
    ],
    [
      'to an announcement',
      direct('', { way: 'text' }),
      announcement,
      { route: 'pages/notice/detail', query: { id: '7', type: 'notice' } },
    ],
    [
      'to a pushed notice',
      direct('', { way: 'text', status: undefined }),
      push,
      { route: 'pages/notice/components/tuisong', query: { id: '7' } },
    ],
  ] as const)('%s', (_, banner, place, target) => {
    expect(targetOf(banner, place)).toEqual(target)
  })
})
