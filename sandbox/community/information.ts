/*
 * Holds the columns and articles of the information centre and answers the requests that list
 * them. Importing it hands a banner and the articles to shared stores, from which `articlesIn`
 * later reads a column's articles. Two menu requests send the same columns under different field
 * names, each with one odd entry that a page has to cope with.
 */
import { needs, okByCode, operations } from '../server/operations'
import { addArticles, articlesIn } from '../world/articles'
import { addBanners } from '../world/banners'
import { picture } from '../world/files'

/**
 * The ids tie the parts together: the menus send them, and an article is listed under the one that
 * its `column` repeats.
 */
const columns = [
  { id: 'stories', name: '家属故事' },
  { id: 'policy', name: '政策解读' },
  { id: 'learning', name: '帮教课堂' },
  { id: 'law', name: '法律常识' },
  { id: 'health', name: '身心健康' },
  { id: 'events', name: '活动通知' },
]

addBanners({
  information: {
    columns: ['appBannerColumn'],
    rank: 27,
    title: '资讯中心',
    leadsTo: '/pages/information/information',
    wide: { lines: ['资讯中心'], note: '政策、故事和专家的建议', picture: 'done' },
  },
})

const unit = 'Tamsel资讯'

// The keys are used elsewhere: the demo writes on `information-1`, and the community test needs
// `information-2` to start without comments or likes. Dates count back from the clock, so they
// stay recent; `education-1` names no column, unlike the others.
addArticles({
  'information-1': {
    column: 'stories',
    title: '等他回家的日子，我学会了好好生活',
    unit: '青山监狱',
    daysAgo: 7,
    at: '09:30',
    text: `第一年，我每天数着日子过。后来孩子问我：“妈妈，你什么时候会笑？”
我想，他回来的时候，应该看到一个好好的家。于是我报了夜校，学会了做糕点。
每个月的视讯电话，我们只说三件事：这个月的一件好事，一件难事，下个月想做的一件事。
如果您也在等，请先照顾好自己。`,
    attachment: '家属互助手册',
    cover: 'reunion',
    views: 3204,
  },
  'information-2': {
    column: 'stories',
    title: '一封信，父子俩说了十年没说的话',
    unit,
    daysAgo: 1,
    at: '19:30',
    text: `父亲不识字，信是邻居代写的。信很短：“家里的枣树结果了，给你留着。”
儿子把信读了很多遍，回信写了四页。`,
    cover: 'yard',
  },
  'information-3': {
    column: 'stories',
    title: '奶奶八十岁，第一次用视讯电话',
    unit,
    daysAgo: 2,
    at: '23:59',
    text: '社区的志愿者教了她三次。接通的时候，她对着屏幕说：“瘦了，要多吃饭。”',
  },
  'information-4': {
    column: 'stories',
    title: '出狱后的第一份工作',
    unit,
    daysAgo: 0,
    at: '08:05',
    text: '他在狱中学了电工，回家第三周就找到了工作。老板说：“手艺好，人踏实，就行。”',
    cover: 'spring',
  },
  'information-5': {
    column: 'policy',
    title: '亲情会见有哪些新变化',
    unit: '青山监狱',
    daysAgo: 3,
    at: '10:00',
    // A function and not a string, because the picture's address is built from the server that the
    // text is made for.
    text: (server) =>
      `<h3>预约更方便</h3><p>在本应用就能预约，<b>不用再打电话</b>。&nbsp;请提前三天。</p><p><img src="${picture(server, '会见流程')}" alt="会见流程"></p><p>会见时请带好身份证。</p>`,
  },
  'information-6': {
    column: 'learning',
    title: '孩子问“爸爸去哪了”，该怎么回答',
    unit: '林晓雯',
    isByExpert: true,
    daysAgo: 5,
    at: '15:20',
    text: `不要骗孩子，也不必一次说完。
可以说：“爸爸做错了事，要在一个地方学习怎样改正。他很想你，你可以给他画画。”`,
    cover: 'spring',
  },
  'information-7': {
    column: 'law',
    title: '减刑和假释有什么不同',
    unit,
    daysAgo: 12,
    at: '11:00',
    text: '减刑是缩短刑期，假释是附条件提前释放。两者都由法院裁定，不收取任何费用。凡说能花钱办理的，都是诈骗。',
  },
  'education-1': {
    title: '家人的话，是最好的帮教',
    unit: '青山监狱',
    daysAgo: 6,
    text: `高墙里的日子，最盼的是家里的消息。
少一些责备，多说说家里的变化，和他一起定一个小目标。下次见面时，别忘了问一问。`,
    attachment: '家属帮教手册',
    views: 1286,
  },
})

/**
 * In the first menu `parent_id` is 0 for a column that stands by itself and otherwise the id of
 * the column above it, here `law`.
 */
export default operations({
  /** One of these lies within another, and is no tab. */
  information_menu: () =>
    okByCode([
      ...columns.map((column) => ({ ...column, parent_id: 0 })),
      { id: 'law-family', name: '婚姻家庭', parent_id: 'law' },
    ]),

  /** One of these has lost its name. */
  cm_infomationList: needs('communityUserId', () =>
    okByCode([
      { paramId: 'unnamed', paramName: '' },
      ...columns.map(({ id, name }) => ({ paramId: id, paramName: name })),
    ]),
  ),

  information_list: needs('column', ({ data }) => okByCode(articlesIn(data.column))),
})
