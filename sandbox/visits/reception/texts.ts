/*
 * Runs for its effects on import: it offers the reception service at three units and registers the
 * agreements and banners that introduce it. The offer uses the constant that wardensFor checks,
 * and at a unit without it that function returns an empty list, so reserve refuses.
 */
import '../../family/linking/demo'
import { addAgreements } from '../../world/agreements'
import { addBanners } from '../../world/banners'
import { offerService } from '../../world/units'
import { reception } from './wardens'

offerService(reception, 'jy-qingshan', 'jy-yanshan', 'jy-xishan')

addAgreements({
  30: `一、监区长接待日以视频方式进行，家属可向监区长了解亲人的改造和生活情况。
二、请先选择单位和监区长，再选择日期和时间段，由单位审批。
三、审批通过后，请在约定时间保持手机畅通、网络稳定。
四、如不能按时参加，请在审批之前取消预约。`,
  31: `先开通监区长视讯电话，再预约接待时间。
到了约定的时间，监区长会打来视讯电话，点击“接听”即可通话。
通话费用从可用余额中扣除，余额不足时请先充值。`,
})

addBanners({
  'reception-home': {
    columns: ['appBannerColumn'],
    rank: 30,
    title: '监区长接待日',
    leadsTo: '/pages/reception/main_page',
    wide: { lines: ['监区长接待日'], note: '当面问问他的近况', picture: 'family' },
  },
  'reception-questions': {
    columns: ['jyzBannerColumn'],
    title: '和监区长聊些什么',
    article: `可以问一问亲人的身体、劳动和学习，也可以说说家里的情况。
想问的事情先记在纸上，就不会漏掉。`,
    wide: { lines: ['和监区长聊些什么'], note: '先把想问的记下来', picture: 'letter' },
  },
})
