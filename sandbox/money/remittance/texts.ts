/*
 * Registers the rules, the payment note and the banner that families read about remittances.
 */
import { addBanners } from '../../world/banners'
import { paragraphs } from '../../world/markup'
import { addPaymentNotes, addRules } from '../../world/notices'

addRules({
  hknotice: {
    title: '汇款须知',
    text: `款项将存入亲人的个人账户，每位亲人每月不超过一千元。
请仔细核对亲人的姓名和编号，汇款成功后不能撤回。
到账需要一至三个工作日。`,
  },
})

// The rate and the minimum repeat those in `chargeOf` in remittances.ts, so they have to change
// together.
addPaymentNotes({
  ysPayment: paragraphs(`预存款项将存入亲人的个人账户，到账需要一至三个工作日。
每笔收取0.6%的手续费，最低1元。`),
})

addBanners({
  'sending-money': {
    columns: ['ycBannerColumn'],
    title: '汇款前请核对',
    article: `汇款前请核对亲人的姓名、编号和所在单位。
平台不会打电话或发短信要求您转账。遇到这样的要求，请先联系客服。`,
    wide: { lines: ['汇款前请核对'], note: '姓名、编号和所在单位', picture: 'done', look: 'dawn' },
  },
})
