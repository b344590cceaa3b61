/*
 * Provides the wording for visits on site: the notices for family, non-family, questioning and
 * court visits, and two banners. Importing it is enough, as both tables are handed over on
 * loading.
 */
import { addBanners } from '../../world/banners'
import { addRules } from '../../world/notices'

addRules({
  xcnotice: {
    title: '现场会见须知',
    text: `一、请提前一天预约，每次最多带两位随行人员。
二、请上传身份证和亲属关系证明的照片，审核通过后方可会见。
三、会见当天请携带身份证原件，提前三十分钟到达。
四、如不能按时前来，请在审批之前取消，名额会留给其他家庭。`,
  },
  fqs_notice: {
    title: '非亲属会见须知',
    text: `非亲属会见须说明单位和事由，并上传工作证和介绍信。
审核通过后，请携带证件原件按时到达。`,
  },
  ts_notice: {
    title: '提审预约须知',
    text: `提审须由两名以上工作人员进行，请把工作证和提审证明上传到“更多证明关系材料”。
请携带证件原件，提前三十分钟到达。`,
  },
  kt_notice: {
    title: '开庭预约须知',
    text: `请把法院的开庭通知上传到“更多证明关系材料”。
请携带证件原件，提前三十分钟到达。`,
  },
})

// The first banner opens an article of its own, while the second leads to a page of the app and
// has a `rank` in its column.
addBanners({
  'on-site-first': {
    columns: ['xcMeeting'],
    title: '第一次现场会见，要带些什么',
    article: `请携带身份证原件，和预约时上传的证明材料。
会见室外有储物柜，手机和随身物品请存放在那里。
多说说家里的近况，您的鼓励就是最好的礼物。`,
    wide: { lines: ['第一次现场会见'], note: '要带些什么', picture: 'done' },
  },
  'official-duties': {
    columns: ['appBannerColumn'],
    rank: 45,
    title: '外来执行公务预约',
    leadsTo: '/pages/meetingPackage/official_duties/home',
    wide: { lines: ['外来执行公务', '在线预约'], note: '非亲属会见、提审和开庭', picture: 'letter' },
  },
})
