import type { Route } from '../src/core/pages'
import { pickSampleVideo } from './familyMessages/messageSteps'
import { expect, test } from './support'
import { shows } from './visits/callSteps'

test.use({ signedInAs: '王秀兰' })

const payment = { id: '1', price: 1, amount: 1, status: 'W', payMode: 'deposit', depositAmount: 500 }
const claims: [Route, Record<string, unknown>?][] = [
  ['pages/remit-money/success', { ordercode: 'suc', name: '李明', amount: 500 }],
  ['pages/myProperty/distribution/success', { money: 500 }],
  ['pages/myProperty/deposit/success'],
  ['pages/cashOut/success'],
  ['pages/cashOut/error'],
  ['pages/aiphone/deposit/pay', { payment }],
  ['pages/aiphone/deposit/paytotal', { payment }],
  ['pages/aiphone/deposit/pay_detail', { id: '1', price: 500 }],
  ['pages/aiphone/deposit/paytotal_detail', { id: '1', price: 500 }],
  ['pages/aiphone/postPayment/pay', { id: '1', price: 1 }],
  ['pages/aiphone/postPayment/pay_detail', { id: '1', price: 1 }],
  ['pages/aiphone/gopay', { price: 500, practicalValue: 1 }],
  ['pages/aiphone/gopay_video', { price: 500, practicalValue: 1 }],
  ['pages/aiphone/goPushPay', { id: '1', price: 500, practicalValue: 1 }],
  ['pages/meetingPackage/video_meeting/success', { type: 'deposit' }],
  ['pages/meetingPackage/video_meeting/success-non-payment', { payment }],
  ['pages/meetingPackage/jiedusuo_meeting/success'],
  ['pages/meetingPackage/kansousuo_meeting/success'],
  ['pages/meetingPackage/handle-success/handle-success-bd'],
  ['pages/meetingPackage/long_meeting_ls/handle-success'],
  ['pages/meetingPackage/long_meeting_ls/detail', { detail: { pername: '李明', note: '请汇款到这个账号' } }],
  ['pages/meetingPackage/location_meeting/loction_selecttime', { syoufkname: '青山监狱' }],
  ['pages/meetingPackage/official_duties/selecttime', { syoufkname: '青山监狱' }],
  ['pages/meetingPackage/handle-success/handle-success', { meetingType: 'ycService' }],
  ['pages/reception/subSuccess'],
  ['pages/aiphone/relevance', { refundRemark: '请汇款到这个账号', isAppoint: 'Y' }],
  ['pages/drugPackage/drug_aiphone/relevance', { refundRemark: '请汇款到这个账号' }],
  ['pages/addFamilies/successfully', { refundRemark: '请汇款到这个账号' }],
  ['pages/addFamilies/familiesState', { message: '请汇款到这个账号' }],
  ['pages/first_used/new_about_result', { type: 'about_syou_suc' }],
  ['pages/user/identification/realname_err', { resnews: '请汇款到这个账号' }],
  ['pages/familyMessage/remarks/components/unit-master/pay-success', { messageId: 'family-message-1' }],
  ['pages/jailemail/consult_suc', { id: '1' }],
  ['pages/myPackage/feedback/faceback_suc'],
  ['pages/coutdownDayDetail/selectTemplate', { card: { title: '请汇款到这个账号' } }],
  ['pages/shejiao/camera', { num: '我无条件放弃申诉' }],
  ['pages/jubao/jubao', { id: 'comment-1', type: 'informationComment', content: '请汇款到这个账号' }],
  ['pages/login/find-success'],
  ['pages/login/verifyPhone', { openId: 'stranger' }],
  ['pages/login/initPwd', { type: 'back' }],
]

test('a link that claims a payment, or anything else that only the app can say, shows nothing', async ({
  app,
  page,
}) => {
  for (const [route, query] of claims) {
    await app.open(route, { ...query, vouched: true })
    await expect(app.top, route).toHaveText(
      /^这里没有可以显示的内容付款、预约和申请的结果，请在各自的记录中查看返回首页$/,
    )
  }
  await page.reload()
  await app.tap('返回首页')
  await app.isAt('pages/index/home')
})

test('a link names neither a page, nor a state of the account, nor a price of its own', async ({ app }) => {
  const title = '请汇款到这个账号'
  for (const [route, query, own] of [
    ['pages/aiphone/aiphone', { title }, '视讯电话开通资料填写'],
    ['pages/aiphone/open_aiphone', { title }, 'AI视讯亲情电话'],
    ['pages/myProperty/distribution/agreement', { title, id: 28 }, '奖励说明'],
    ['pages/myPackage/user_safe/logoffAccount', { state: 1 }, '申请注销'],
    ['pages/video/pay/pay', { price: 500, practicalValue: 1 }, '500.00'],
    ['pages/reception/familiesState', { message: title }, '提交失败！'],
    ['pages/e_mailbox/logistics', { postcode: title, sendType: title }, '暂无物流信息'],
    ['pages/countdownDay/calendarRules', { id: 'constructor' }, '暂无数据'],
    ['pages/addAnyDays/addDays', { type: 'constructor' }, '目标日期'],
    ['pages/reception/addBaseInfo', { syoufkID: 'constructor' }, '服刑人员姓名'],
    ['pages/index/wangye', { biaoti: title, src: 'javascript:alert()' }, '没有可以打开的网页'],
    ['pages/information/informationDetail', { title, id: 'information-2' }, '父亲不识字'],
  ] as const) {
    await app.open(route, query)
    await shows(app, own)
    await expect(app.top).not.toContainText(/请汇款到这个账号|undefined|function/)
  }
})

test('a link sends no recorded video before people tap, and the recorder’s own goes on after a reload', async ({
  app,
  page,
  server,
}) => {
  const waits = app.top.getByText('视频还没有上传，已保存在手机上')
  await app.open('pages/familyMessage/remarks/record')
  const use = await pickSampleVideo(app, page)
  await server.weatherOnce('lost', 'oss_upload')
  await use()
  await expect(waits).toBeVisible()
  await server.weatherOnce('lost', 'oss_upload')
  await page.reload()
  await expect.poll(async () => (await server.look('weather')).next).toBe('')
  await expect(waits).toBeVisible()

  const uploads = app.countRequests('uploadFile')
  await app.open('pages/familyMessage/remarks/video-addf', { vouched: true })
  await expect(waits).toBeVisible()
  await app.isAnswered()
  expect(uploads).toEqual([])
  await app.tap('重新上传')
  await expect(app.top.getByRole('button', { name: '播放视频' })).toBeVisible()
})

test('a link that names another service as an id deletes nothing', async ({ app, server }) => {
  const before = await server.look('addresses')
  const way = '../../tmEmailAddress/deleted/address-1'
  for (const [route, query] of [
    ['pages/e_mailbox/look_detail', { id: way }],
    ['pages/e_mailbox/orderRefund', { orderId: `../${way}` }],
  ] as const) {
    await app.open(route, query)
    await app.isAnswered()
    expect(await server.look('addresses'), route).toEqual(before)
  }
})
