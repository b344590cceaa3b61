/*
 * Adds the shop's banners and the agreement shown before ordering as a side effect of being
 * imported. It exports nothing, so some module has to import it for these texts to appear.
 */
import { addAgreements } from '../../world/agreements'
import { addBanners } from '../../world/banners'

addBanners({
  'shop-coupons': {
    columns: ['appScBannerColumn'],
    rank: 1,
    title: '购物优惠券',
    leadsTo: '/pages/myProperty/coupon',
    strip: { lines: ['买书寄信，先看优惠券'], note: '付款时可以抵扣', picture: 'done', look: 'dawn' },
  },
  'shop-before-sending': {
    columns: ['appScBannerColumn'],
    rank: 2,
    title: '寄东西之前，先问一声',
    article: `每个单位能收的东西不一样，下单前请先打电话问清楚。
书一般要平装、没有硬壳，内容健康。
衣物不能有金属扣、拉链和帽绳。
寄出以后不能退款，问清楚再买最稳妥。`,
    strip: { lines: ['寄东西之前，先问一声'], note: '哪些能收，哪些不能', picture: 'letter' },
  },
})

addAgreements({
  1000: `下单前，请先向监管单位确认可以收寄哪些商品。
商品一旦寄出，不接受退款。
较重的商品另收附加邮费，已计入合计。`,
})
