import { expect, test } from '../support'
import { shows } from './callSteps'

test.use({ signedInAs: '王秀兰' })

test('the desk deals with a booking once, although the line fails before and after', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/meetingPackage/location_meeting/deal', { syoufk: 'jy-qingshan' })
  await shows(app, '服刑人员：李明', '14:00-14:30')
  await server.weatherOnce('lost', 'reservationSign')
  await app.tap('办理')
  await expect(page.getByText('网络连接失败，请稍后重试')).toBeVisible()

  await server.weatherOnce('replyLost', 'reservationSign')
  await app.tap('办理')
  await expect(app.top.getByRole('button', { name: '已办理' })).toBeDisabled()
  await expect(app.top.getByRole('button', { name: '取消预约' })).toBeDisabled()

  await app.open('pages/meetingPackage/official_duties/deal', { syoufk: 'jy-qingshan' })
  await shows(app, '暂无预约信息')
})
