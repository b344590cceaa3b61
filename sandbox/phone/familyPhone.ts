import { addBanners } from '../world/banners'
import { addInmate, addRelative, demoAccount } from '../world/people'

// Known at a prison that bills each call after its end; the phone is not opened there yet.
demoAccount(
  {
    id: 'family-9',
    phone: '13800138008',
    name: '陈桂芳',
    idcard: '330106196709150027',
    about: '先通话后付费；请先在北湖监狱（浙江）开通亲情电话',
  },
  (mother) => {
    const son = addInmate({
      code: '3301000456',
      name: '陈亮',
      idcard: '330106199211080019',
      syoufk: 'jy-beihu',
      area: '二监区',
    })
    addRelative(son, '父母', mother)
  },
)

addBanners({
  'answering-calls': {
    columns: ['aiPhone', 'jdaiPhone'],
    title: '怎样接听亲情电话',
    article: `亲人打来电话时，手机会响铃，点击“接听”即可通话。
请保持登录，并允许本应用在后台运行。
通话结束后会显示本次费用。余额不足时请及时充值，以免错过下一次来电。`,
    wide: { lines: ['不错过每次来电'], note: '怎样接听亲情电话', picture: 'family' },
  },
})
