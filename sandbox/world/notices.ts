import { dayText } from '../server/clock'
import { ok, operations, page, refuse } from '../server/operations'
import { state } from '../server/state'

const article = (...paragraphs: string[]) => paragraphs.map((text) => `<p>${text}</p>`).join('')

/** What people read and tick before they book, by the kind of visit. */
const rules: Record<string, [title: string, content: string]> = {
  aiphone: [
    '视讯电话预约须知',
    article(
      '一、请提前一天预约，每次最多选择三位已登记的家属。',
      '二、预约通过后，请在约定时间保持手机畅通、网络稳定，并准备好身份证。',
      '三、通话期间请勿录音、录像或截图，请勿谈论与会见无关的内容。',
      '四、如不能按时参加，请至少提前两小时取消，名额会留给其他家庭。',
    ),
  ],
  kssaiphone: [
    '看守所视频会见须知',
    article('会见须经办案单位同意，请按预约时间参加。', '通话过程将依法监督，请勿谈论案情。'),
  ],
  yctsnotice: [
    '戒毒所远程探视须知',
    article('请选择已登记的学员预约探视，每次最多六位家属。', '请多给予鼓励，您的支持是他们最大的动力。'),
  ],
  notice: ['远程会见须知', article('请携带身份证，提前十五分钟到达就近的会见点。')],
  xcnotice: ['现场会见须知', article('请携带身份证原件按预约时间到达，贵重物品请寄存。')],
  ts_notice: ['提审预约须知', article('请携带有效证件和法律文书，在预约时段办理。')],
  kt_notice: ['开庭预约须知', article('请提前提交开庭通知，并按时接入法庭。')],
  fqs_notice: ['公务会见须知', article('请携带单位介绍信和工作证件办理。')],
  sjnotice: ['社区矫正须知', article('请按规定报告近况，外出前请先请假。')],
  hknotice: ['汇款须知', article('款项将存入亲人的个人账户，单笔不超过一千元。', '到账需要一至三个工作日。')],
}

interface Notice {
  id: string
  title: string
  content: string
  cretime: string
}

/** Announcements to everybody. */
export const notices = state<Notice[]>('notices', () => [
  {
    id: 'notice-1',
    title: '春节期间会见安排',
    content: article('春节期间视讯电话照常开放，请提前预约。', '祝您和家人平安团圆。'),
    cretime: `${dayText(-2)} 09:00:00`,
  },
  {
    id: 'notice-2',
    title: '系统维护通知',
    content: article('本周日凌晨一点至三点进行系统维护，期间暂停预约。'),
    cretime: `${dayText(-9)} 16:30:00`,
  },
])

/** Hints that features ask for by number; for the others there is none. */
const tips: Record<string, { id: string; title: string; content: string }> = {
  1: {
    id: '',
    title: '证明材料说明',
    content: article('请上传户口本、结婚证或出生证明，照片须完整清晰。'),
  },
}

const settings: Record<string, string> = {
  paystate: 'Y',
  ysPayment: article('预存款项将存入亲人的个人账户，到账需要一至三个工作日。'),
}

export default operations({
  reqTerfmccontentPagelist({ data }) {
    const rule = rules[data.type]
    if (!rule) return ok({ data: [], count: 0 })
    const [title, content] = rule
    return ok({
      data: [{ id: data.type, title, content, cretime: `${dayText(-30)} 10:00:00`, status: 'Y' }],
      count: 1,
    })
  },

  getValidityNotice({ data }) {
    const wanted = notices.filter((notice) => !data.id || notice.id === data.id)
    const { pageCount, ...rows } = page(wanted, data)
    return ok({ ...rows, pageSize: pageCount })
  },

  getTips: ({ data }) => ok(tips[data.type] ?? { id: '', title: '', content: '' }),

  reqFamilyinfopayrecordHkstatic: ({ data }) => ok({ content: settings[data.type] ?? '' }),
  ifios_hkStatic: ({ data }) => ok({ [data.type]: settings[data.type] ?? '' }),

  reqVerifyTickagreement({ data, caller }) {
    if (caller.agreed.includes(data.type)) return refuse('您已同意过该协议', { code: 601 })
    caller.agreed.push(data.type)
    return ok('')
  },
})
