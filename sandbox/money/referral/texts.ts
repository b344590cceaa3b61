/*
 * Registers what the referral pages show: the invitation page as a file, two banners and the
 * agreement texts. Banners and agreements are added on import, while the page is stored by a
 * first-day job.
 */
import { Buffer } from 'node:buffer'
import { onFirstDay } from '../../server/state'
import { addAgreements } from '../../world/agreements'
import { addBanners } from '../../world/banners'
import { files } from '../../world/files'
import invitationPage from './invitation.html?raw'

// The HTML is imported as raw text and encoded here, because the file entry holds its content as
// base64 beside its type.
onFirstDay('invitation page', () => {
  files.invitation = {
    type: 'text/html; charset=utf-8',
    base64: Buffer.from(invitationPage).toString('base64'),
  }
})

addBanners({
  'invite-friends': {
    columns: ['appBannerColumn'],
    rank: 50,
    title: '邀请有礼',
    leadsTo: '/pages/home/giftDetails',
    wide: { lines: ['邀请有礼'], note: '亲友和您各得一张优惠券', picture: 'letter', look: 'dawn' },
  },
  'my-rewards': {
    columns: ['appBannerColumn'],
    rank: 60,
    title: '我的奖励',
    leadsTo: '/pages/myProperty/distribution/index',
    wide: { lines: ['我的奖励'], note: '收益可以转入余额', picture: 'done' },
  },
})

addAgreements({
  28: `邀请亲友注册并使用服务，您可以获得一级伙伴奖励。奖励在对方首次消费后发放。`,
  282: `成为二级伙伴后，奖励比例相应提高，明细可在收益记录中查看。`,
  283: `成为三级伙伴后，您还可以参与团队奖励。`,
  29: `升级后可以享受更高的奖励比例和专属客服。`,
})
