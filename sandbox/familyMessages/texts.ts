/*
 * Registers the agreement texts for letters, videos and photos, and puts the family message pages
 * on the panel.
 */
import { panelPages } from '../server/panelPages'
import { addAgreements } from '../world/agreements'

const common = `每封家信都由单位审核，通过后亲人才能看到。
请不要写电话号码、网址，也不要谈论案情。
审核不通过的，会告诉您原因，修改后可以重新发送。`

// The 60 seconds and 9 photos are written out here; they must be changed together with `limits` in
// terms.ts.
addAgreements({
  42: `家书会显示在单位内的屏幕上，亲人可以反复阅读。
${common}`,
  43: `请在光线充足、安静的地方拍摄，只拍家人和家里的样子。
视频最长60秒，上传时请保持手机联网。
${common}`,
  45: `一次最多发送9张相片，请选清楚的。
相片中不要有证件、银行卡和陌生人。
${common}`,
})

panelPages('家信', {
  退款记录: 'pages/familyMessage/remarks/components/unit-master/Refunds/refund-record',
  开通家信: 'pages/familyMessage/remarks/aiphone/aiphone?meetingType=2',
  套餐已付款: 'pages/familyMessage/remarks/order_success',
  视频说明: 'pages/familyMessage/remarks/playvideo',
  全部视频: 'pages/familyMessage/remarks/remarks-video',
  发送相片: 'pages/familyMessage/remarks/remarks/components/remarks-image',
  发语音: 'pages/familyMessage/remarks/components/voice/sendVoice',
})
