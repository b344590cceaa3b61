/*
 * Fills the community with readers, an expert, follows, likes and dated comments. An account whose
 * community membership is not in force and the panel's shortcuts are set up on import; the rest is
 * a job handed to `onFirstDay`. In that job people join first, since follows and comments refer to
 * their ids, and a comment is written before the replies under it.
 */
import { asAt, now } from '../server/clock'
import { panelPages } from '../server/panelPages'
import { onFirstDay } from '../server/state'
import { type CommunityPerson, joinCommunity, personOf } from '../world/community'
import { demoFamily } from '../world/demoFamily'
import { accounts, demoAccount } from '../world/people'
import { portraitOf } from '../world/photos'
import { write } from './comments'
import { startLikes } from './likes'

// The person is there, but with status 0, which `personCalled` in the profiles refuses just like
// an unknown id.
demoAccount({ id: 'family-20', phone: '13800138020', about: '没有社区账号，只能看资讯和评论' }, ({ id }) => {
  joinCommunity(id, { nickName: '', status: 0 })
})

panelPages('社区', {
  资讯中心: 'pages/information/information',
  教育文章: 'pages/educate/educate-detail?id=education-1',
  有附件的文章: 'pages/information/informationDetail?id=information-1',
  粉丝很多的人: 'pages/user/userCenter/userCenter?userId=community-reader-1',
  头像打不开的人: 'pages/user/userCenter/userCenter?userId=community-reader-lost',
})

/** Readers without a family account. All but the first two write on the first article, and thank the expert there. */
const readers: [Partial<CommunityPerson> & { nickName: string }, string?, string?][] = [
  [{ nickName: '盼归的梅', sex: 0, signature: '慢慢来，会好的。' }],
  [{ nickName: '老吴头', sex: 1 }],
  [{ nickName: '小城故事多' }, '看哭了，我也在等。', '谢谢林老师！'],
  [{ nickName: '平安是福' }, '谢谢分享，给了我力量。', '说得真好，记下了。'],
  [{ nickName: '春暖花开' }, '三件事的办法真好，下个月我也试试。', '我总是顾不上自己，从今天开始改。'],
  [{ nickName: '阿芳' }, '孩子懂事得让人心疼。', '孩子看着我们呢。'],
  [{ nickName: '回家的路' }, '日子是自己的，先把饭吃好。', '老师，您什么时候再讲课？'],
  [{ nickName: '静静等待' }, '我家还有两年，一起加油！', '已经转给家里的老人了。'],
  [{ nickName: '石榴红了' }, '学一门手艺，心就定了。', '听您的，周末去爬山。'],
  [{ nickName: '住在南方的三宝妈' }, '转给我姐姐看了。', '三个孩子的妈妈表示同意！'],
  [{ nickName: '南风' }, '写得真好。', '谢谢。'],
  [{ nickName: '老船长' }, '愿所有等待都有回音。', '这句话我抄在本子上了。'],
  [{ nickName: '小雨点' }, '第二段说的就是我。', '心里暖暖的。'],
  [{ nickName: '向日葵' }, '我也报了夜校，学的是裁缝。', '会的，一定会好的。'],
  [{ nickName: '远方的灯' }],
  [{ nickName: '陈皮' }],
  [{ nickName: '豆豆奶奶' }],
  [{ nickName: '好好吃饭' }],
]

/** What they write on the video, and below the expert's words there. */
const onVideo = [
  '孩子长高了，眼睛真像爸爸。',
  '声音真甜，我听了三遍。',
  '会自己穿鞋了，恭喜！',
  '我也想给他录一段，不知道说什么好。',
  '说说家常就行，他们最爱听。',
  '后面那只小花狗太可爱了。',
  '看着看着就笑了。',
  '奶奶精神真好。',
  '他看到这段，一定高兴。',
  '手别抖，我上次录的全是地板。',
  '下个月轮到我家录了。',
  '祝一家人早日团圆。',
]
const onItsMaking = [
  '对，脸上有光，看得清楚。',
  '我家是爷爷举着手电筒录的。',
  '学到了。',
  '您有空再教教我们。',
  '我录了五遍，每遍都哭。',
]

/**
 * Runs a job with the clock set back, so that `write` stamps its comments with that time.
 * Fractions of an hour work too.
 */
const hoursAgo = (hours: number, job: () => unknown) => asAt(now().getTime() - hours * 3600_000, job)

onFirstDay('demo community', () => {
  // Ids run one ahead of the indexes: `people[3]` is `reader-4`.
  const people = readers.map(([own], at) => joinCommunity(`reader-${at + 1}`, own))
  const [popular, uncle] = people as [CommunityPerson, CommunityPerson]
  popular.photo = portraitOf('mother')
  uncle.photo = portraitOf('father')
  people[3]!.photo = portraitOf('grandmother')
  people[10]!.photo = portraitOf('child')
  const expert = joinCommunity('expert-1', {
    nickName: '林晓雯',
    signature: '陪伴家属十五年，愿每个家庭都等到团圆。',
    sex: 0,
    field: '家庭关系与儿童心理',
  })
  const mother = personOf(accounts.find(({ id }) => id === demoFamily.id)!)
  // Its picture never arrives.
  joinCommunity('reader-lost', { nickName: '旧照片', photo: '/server/files/lost' })

  const follow = (one: CommunityPerson, ...others: CommunityPerson[]) =>
    one.follows.push(...others.map(({ communityUserId }) => communityUserId))
  // `slice(1)` keeps the popular reader from following herself. The 17 others, the expert and,
  // below, the mother make 19 followers.
  for (const one of [...people.slice(1), expert]) follow(one, popular)
  follow(popular, mother, expert)
  // One-sided on purpose of the data: the community test counts on `reader-2` following the mother
  // without being followed.
  follow(uncle, mother)
  follow(mother, popular, expert)

  const article = { about: 'information-1' }
  startLikes(article.about, 12_345)
  // The store keeps comments in the order of writing and doesn't sort by time, so the calls for
  // one article run from the oldest to the newest. Index 2 writes 60 − 4 = 56 hours ago, index 13,
  // the last with a text, 34.
  for (const [at, [, content]] of readers.entries())
    if (content) hoursAgo(60 - at * 2, () => write(people[at]!, { ...article, content }))
  // The signs and the tag belong to the text; a page that read it as markup would swallow the tag.
  hoursAgo(20, () =>
    write(uncle, {
      ...article,
      content: '昨晚陪孩子做题：3 < 5 && 5 > 3，选 <b>，全对！等他爸爸来电话，第一个告诉他。',
    }),
  )
  hoursAgo(9, () => write(people[4]!, { ...article, content: '[微笑]加油[爱心]，我们都在[抱抱]' }))
  hoursAgo(6, () => write(mother, { ...article, content: '我也是一位母亲，读了很感动。' }))
  // Filled from within the job, as the id exists only once the expert's comment is written. The
  // likes and replies below need it, so `hoursAgo` has to run its job at once.
  let under = ''
  hoursAgo(4, () => {
    under = write(expert, { ...article, content: '照顾好自己，就是给孩子最好的礼物。' }).commentId
  })
  startLikes(under, 999)
  // From 3.8 − 2/5 = 3.4 hours ago to 3.8 − 13/5 = 1.2, so the replies fall after the expert's
  // comment and before the mother's answer.
  for (const [at, [, , content]] of readers.entries())
    if (content) hoursAgo(3.8 - at / 5, () => write(people[at]!, { ...article, under, content }))
  const answers = people[6]!.communityUserId
  hoursAgo(1, () =>
    write(mother, { ...article, under, answers, content: '听说下个月还有一堂，我们一起去。' }),
  )

  const video = { about: 'video-1' }
  // Twelve comments an hour apart, from 48 to 37 hours ago; `at + 2` passes over the first two
  // readers.
  for (const [at, content] of onVideo.entries())
    hoursAgo(48 - at, () => write(people[at + 2]!, { ...video, content }))
  hoursAgo(3, () => write(mother, { ...video, content: '孩子笑了&#128512;，值了。' }))
  hoursAgo(2, () => {
    const { commentId: under } = write(expert, { ...video, content: '对着窗户拍，真好。' })
    for (const [at, content] of onItsMaking.entries()) write(people[at + 2]!, { ...video, under, content })
  })
})
