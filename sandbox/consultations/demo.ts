/*
 * Fills the mailbox for the first day: banners, twelve published questions that belong to no
 * account, and three of the demo family's own in different states. They are made with the same
 * functions that real use goes through, but with times counted back from now, and marks such as
 * read and open are set by hand afterwards.
 */
import { now, timeText } from '../server/clock'
import { onFirstDay } from '../server/state'
import { addBanners } from '../world/banners'
import { joinCommunity, personOf } from '../world/community'
import { demoFamily } from '../world/demoFamily'
import { accounts } from '../world/people'
import { answer, putQuestion, say } from './consultations'

// Added as soon as the module is loaded, while the consultations below wait for onFirstDay.
addBanners({
  'prison-mailbox': {
    columns: ['appBannerColumn'],
    rank: 25,
    title: '便民直通车',
    leadsTo: '/pages/jailemail/main_page',
    wide: { lines: ['便民直通车'], note: '有疑问，直接问单位', picture: 'letter' },
  },
  'asking-well': {
    columns: ['mailboxBannerColumn'],
    title: '怎样提问，答复更快',
    article: `一次只问一件事，把时间、地点写清楚。
请不要在咨询中填写银行卡号和密码。
急事请在工作时间直接拨打单位电话。`,
    wide: { lines: ['怎样提问', '答复更快'], picture: 'letter' },
  },
  'asked-often': {
    columns: ['mailboxBannerColumn'],
    title: '大家常问的问题',
    article: `会见时间：在首页查询“会见日”。
汇款到账：一般一到三个工作日。
信件进度：在信件订单中查看。`,
    wide: { lines: ['大家常问的问题'], note: '会见、汇款和信件', picture: 'clock', look: 'dawn' },
  },
})

/** Published ones from families that have left the app: who asked, what, and what the unit said. The newest first. */
const published = [
  [
    '盼团圆',
    '第一次去会见，要带哪些证件？',
    '下周三预约了现场会见，我和孩子的奶奶一起去。老人只有身份证，户口本在老家，可以吗？',
    '您好，成年家属带本人身份证原件即可，不需要户口本。请提前三十分钟到会见登记处。',
  ],
  [
    '小城故事',
    '寄去的书能收到吗？',
    '我买了两本自考教材，想直接从书店寄过去，不知道收不收。',
    '您好，可以接收正规出版的学习类书籍，每次不超过三本。请在包裹上写明姓名和编号。',
  ],
  [
    '小满妈妈',
    '孩子想爸爸，周末能安排视讯吗？',
    '孩子平时要上学，只有周末在家。请问周六可以预约视讯电话吗？',
    '您好，视讯电话目前只在工作日开放。孩子放假时也可以参加，请至少提前一天预约。',
  ],
  [
    '平安是福',
    '天气转凉，需要送棉衣吗？',
    '这几天降温，很担心他穿得不够。我们可以送棉衣棉被吗？',
    '您好，冬季被服已统一发放，不需要另外寄送。请您放心。',
  ],
  [
    '阿梅',
    '汇款三天了，还没有到账',
    '星期一汇了300元，今天还没有看到记录，是不是填错了编号？',
    '您好，已查到您的汇款，因编号少写一位，现已人工入账。下次请核对编号。',
  ],
  [
    '守着老屋',
    '他有高血压，每天能按时吃药吗？',
    '他入监前一直吃降压药，家里人都很惦记。',
    '您好，监狱医院已为他建立慢性病档案，每天由民警发药并监督服用，血压平稳。',
  ],
  [
    '春暖花开',
    '换了手机号，怎样更新登记？',
    '原来的号码停用了，怕接不到电话。',
    '您好，请点本应用首页的“换了手机号？”修改，亲情电话会拨到新号码。',
  ],
  [
    '老吴',
    '想了解减刑公示在哪里看',
    '听说这一批名单已经公示，不知道去哪里查。',
    '您好，公示在狱务公开栏和本应用“狱务公开”中同时发布，为期五天。',
  ],
  [
    '阿伟的姐姐',
    '可以给他报技能培训班吗？',
    '他以前学过电工，想继续学，出来好找工作。',
    '您好，电工班每季度开班一次，由本人申请。我们已提醒他下月报名。',
  ],
  [
    '静静等待',
    '信寄出半个月了，他收到没有？',
    '是平信，里面有孩子的照片。',
    '您好，信件已于上周二交到本人手中。',
  ],
  [
    '槐花香',
    '老人行动不便，会见有轮椅通道吗？',
    '母亲八十二岁，想去见一面。',
    '您好，会见楼设有无障碍通道，并备有轮椅。到达后请告诉门口值班民警。',
  ],
  [
    '回家的路',
    '刑满当天几点可以去接？',
    '他下个月十五号期满，我们从外地开车过去。',
    '您好，当天上午九点办理手续，请家属带身份证在北门等候。',
  ],
] as const

/**
 * Turns hours before the sandbox's present into a time text: 24 * 40 is forty days back.
 */
const ago = (hours: number) => timeText(new Date(now().getTime() - hours * 3600_000))

onFirstDay('demo consultations', () => {
  const { syoufk } = demoFamily
  for (const [before, [nickName, title, content, reply]] of published.entries()) {
    const asker = joinCommunity(nickName, { nickName })
    // Nobody owns these, and row leaves the three empty fields out for everybody but an owner.
    const question = { syoufk, realName: '', name: '', relation: '', title, content }
    // The place in the list sets the age, 50 hours apart. The first was asked 6 hours ago and
    // answered 2 hours ago; the twelfth, with before at 11, was asked 556 and answered 552 hours
    // ago.
    const consultation = putQuestion('', asker, question, ago(6 + before * 50))
    answer(consultation, reply, ago(2 + before * 50))
    // Has to follow answer, which sets read to "0"; the other way round they would stand as
    // unread.
    Object.assign(consultation, { open: '1', read: '2' })
  }

  // The demo family's account must exist by now, as its name and community person are needed for
  // each question.
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  const ask = (hours: number, title: string, content: string) => {
    const question = { syoufk, realName: mother.name, name: '李明', relation: '父母', title, content }
    return putQuestion(mother.id, personOf(mother), question, ago(hours))
  }
  // A finished exchange over two rounds. Replies are listed in the order they were added and not
  // sorted by time, so these calls must run from the oldest to the newest.
  const glasses = ask(24 * 40, '想给他寄一副眼镜', '他来信说眼镜腿断了，我配了一副新的，可以寄吗？')
  answer(glasses, '您好，可以寄树脂镜片、塑料镜框的眼镜，请附上配镜单。', ago(24 * 39))
  say(glasses, 'family', '谢谢，今天已经寄出了。', ago(24 * 38))
  answer(glasses, '您好，眼镜已收到并交给他，度数合适。', ago(24 * 33))
  Object.assign(glasses, { read: '2', status: 1, open: '1' })

  // Answered three hours ago and left at read "0", so the family starts with one unread answer.
  const health = ask(30, '他最近身体怎么样？', '上次视讯时听他咳嗽，有没有去看医生？')
  answer(health, '您好，他上周感冒，已在监狱医院就诊服药，现在好转，不再咳嗽。请放心。', ago(3))

  // Stays unanswered: putQuestion opens no decision by itself, so the unit replies only after the
  // family has written again.
  ask(2, '下个月能安排现场会见吗？', '想带他外婆一起去，外婆今年七十八岁。')
})
