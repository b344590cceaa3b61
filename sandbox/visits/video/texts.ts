/*
 * Fills the registries of agreements, rules and banners with the wording for video visits. It
 * exports nothing: the entries exist only once this module has been imported for its side effects.
 */
import { addAgreements } from '../../world/agreements'
import { addBanners } from '../../world/banners'
import { addRules } from '../../world/notices'

// The key is what ProtocolApi looks up as protocolType, and each line of the text becomes a
// paragraph.
addAgreements({
  10: `请选择单位、亲人和家属，再选择日期和时间段。
预约提交后由单位审核，结果会通过短信通知您。
会见开始前请连接稳定的网络。`,
})

addRules({
  aiphone: {
    title: '视讯电话预约须知',
    text: `一、请提前一天预约，每次最多选择三位已登记的家属。
二、预约通过后，请在约定时间保持手机畅通、网络稳定，并准备好身份证。
三、通话期间请勿录音、录像或截图，请勿谈论与会见无关的内容。
四、如不能按时参加，请至少提前两小时取消，名额会留给其他家庭。`,
  },
  kssaiphone: {
    title: '看守所视频会见须知',
    text: `会见须经办案单位同意，请按预约时间参加。
通话过程将依法监督，请勿谈论案情。`,
  },
  yctsnotice: {
    title: '戒毒所远程探视须知',
    text: `请选择已登记的学员预约探视，每次最多六位家属。
请多给予鼓励，您的支持是他们最大的动力。`,
  },
})

/**
 * Spread into two banners below, so an edit to the title or article changes both.
 */
const preparing = {
  title: '视讯电话，这样准备更安心',
  article: `请选择安静、明亮的地方，提前十分钟打开应用，确认网络和电量充足。
接通后先让亲人看清您的脸。多说说家里的近况，您的笑容就是最好的鼓励。`,
}

// Ranks order a column, lowest first: in appBannerColumn 10 comes before 20, and in sxBannerColumn
// the banner without a rank counts as 1000 and comes last. An entry with leadsTo opens that page;
// the others open their article.
addBanners({
  'preparing-start': {
    ...preparing,
    columns: ['startBannerColumn'],
    poster: { lines: ['一次视讯', '一家团圆'], note: 'Tamsel平台 有法度也有温度', picture: 'family' },
  },
  'preparing-call': {
    ...preparing,
    columns: ['appBannerColumn', 'sxBannerColumn', 'tsBannerColumn'],
    rank: 10,
    wide: { lines: ['第一次视讯？', '这样准备更安心'], picture: 'family' },
  },
  'with-children': {
    columns: ['sxBannerColumn'],
    title: '带着孩子一起视讯，要注意什么',
    article: `孩子须是已登记的家属，预约时请一并选择。
可以请孩子准备一幅画或一首歌，短短几分钟也会留下温暖的回忆。`,
    wide: { lines: ['带着孩子视讯'], note: '要注意什么', picture: 'family', look: 'dawn' },
  },
  'visit-days': {
    columns: ['appBannerColumn'],
    rank: 20,
    title: '会见日查询',
    leadsTo: '/pages/meetingQuery/meetingQuery-detail?id=jy-qingshan&companyName=青山监狱',
    wide: {
      lines: ['青山监狱', '会见日查询'],
      note: '看看这个月哪天可以探访',
      picture: 'clock',
      look: 'dawn',
    },
  },
})
