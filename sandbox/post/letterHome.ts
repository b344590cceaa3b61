/*
 * Fills the home page of the letters: on import it registers two banners, and on request it
 * answers with the news lines and the introduction to letter collecting. The answers are fixed
 * texts, the same for every caller.
 */
import type { endpoints } from '../../src/features/post/letterHome/endpoints'
import { ok, okByCode, operations } from '../server/operations'
import { addBanners } from '../world/banners'
import { paragraphs } from '../world/markup'

// The first banner leads to a page of the app, while the second brings its own article instead.
addBanners({
  'letter-collecting': {
    columns: ['mailAppBannerColumn'],
    rank: 1,
    title: '代收信介绍',
    leadsTo: '/pages/home/agency',
    wide: { lines: ['亲人的回信', '我们替您收'], note: '了解代收信服务', picture: 'letter', look: 'dawn' },
  },
  'letter-first-words': {
    columns: ['mailAppBannerColumn'],
    rank: 2,
    title: '第一封信写什么',
    article: `先报平安：家里人都好，让他放心。
再说说日常：孩子的成绩，门口的树又开花了。
最后告诉他，你们在等他回家。`,
    wide: { lines: ['第一封信', '写些什么好'], note: '给您几点建议', picture: 'family' },
  },
})

const collecting = `家里没有固定的收信地址，或不方便收信时，可以由我们代收亲人的回信。
写信时选择代收地址，亲人照着信封上的地址回信即可。
我们收到后会发短信通知您，并把信转寄到您指定的地方。`

export default operations<typeof endpoints>({
  letterNews: () =>
    okByCode(['信件付款后，工作人员会在一个工作日内打印寄出', '寄往外省的信一般三到五天送达']),
  agency: () =>
    ok({ introduce: paragraphs(collecting), note: '请按下面的地址回信，我们收到后会转交您的家人。' }),
})
