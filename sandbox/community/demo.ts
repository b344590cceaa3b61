import { asAt, now } from '../server/clock'
import { onFirstDay } from '../server/state'
import { joinCommunity, personOf } from '../world/community'
import { demoFamily } from '../world/demoFamily'
import { accounts, demoAccount } from '../world/people'
import { write } from './comments'
import { startLikes } from './likes'

demoAccount({ id: 'family-20', phone: '13800138020', about: '没有社区账号，只能看资讯和评论' }, ({ id }) => {
  joinCommunity(id, { nickName: '', status: 0 })
})

/** These have no account here: their ids are "community-reader-1" and so on. */
const names = [
  '盼归的梅',
  '老吴头',
  '小城故事多',
  '平安是福',
  '春暖花开',
  '阿芳',
  '回家的路',
  '静静等待',
  '石榴红了',
  '三宝妈妈',
  '南风',
  '老船长',
  '小雨点',
  '向日葵',
  '远方的灯',
  '陈皮',
  '豆豆奶奶',
  '好好吃饭',
]

onFirstDay('demo community', () => {
  const [popular, uncle, ...others] = names.map((nickName, at) =>
    joinCommunity(`reader-${at + 1}`, { nickName, sex: at % 2 ? 1 : 0 }),
  )
  const expert = joinCommunity('expert-1', {
    nickName: '林晓雯',
    signature: '陪伴家属十五年，愿每个家庭都等到团圆。',
    sex: 0,
    field: '家庭关系与儿童心理',
  })
  const mother = personOf(accounts.find(({ id }) => id === demoFamily.id)!)
  Object.assign(popular!, { signature: '慢慢来，会好的。' })
  for (const one of [uncle!, expert, mother, ...others]) one.follows.push(popular!.communityUserId)
  popular!.follows.push(mother.communityUserId, expert.communityUserId)
  uncle!.follows.push(mother.communityUserId)
  mother.follows.push(expert.communityUserId)

  const hoursAgo = (hours: number, job: () => unknown) => asAt(now().getTime() - hours * 3600_000, job)
  const about = 'information-1'
  startLikes(about, 12_345)
  const texts = [
    '看哭了，我也在等。',
    '谢谢分享，给了我力量。',
    '三件事的办法真好，下个月我也试试。',
    '孩子懂事得让人心疼。',
    '日子是自己的，先把饭吃好。',
    '我家还有两年，一起加油！',
    '学一门手艺，心就定了。',
    '转给我姐姐看了。',
    '写得真好。',
    '愿所有等待都有回音。',
  ]
  texts.forEach((content, at) => {
    hoursAgo(40 - at, () => write(others[at]!, { about, content }))
  })
  hoursAgo(20, () => write(uncle!, { about, content: '<b>粗体</b> 3 < 5 && 5 > 3，这些符号能看到吗？' }))
  hoursAgo(9, () => write(others[2]!, { about, content: '[微笑]加油[爱心]，我们都在[没有这个表情]' }))
  hoursAgo(6, () => write(mother, { about, content: '我也是一位母亲，读了很感动。' }))
  hoursAgo(4, () => {
    const { commentId } = write(expert, { about, content: '照顾好自己，就是给孩子最好的礼物。' })
    startLikes(commentId, 999)
    for (let at = 0; at < 11; at++)
      write(others[at]!, { about, under: commentId, content: `谢谢林老师！（${at + 1}）` })
    write(mother, { about, under: commentId, answers: others[1]!.communityUserId, content: '我们一起努力。' })
  })
})
