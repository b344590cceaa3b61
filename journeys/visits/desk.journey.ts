/*
 * Marks a booking as dealt with at the desk through reservationSign, while the line fails or the
 * account changes halfway.
 */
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
  // This time nothing is settled and 办理 can be tapped again. Further down only the reply is lost,
  // and the page must still end with both buttons disabled.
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

test('whoever signs in next does not hear what the desk has done', async ({ app, page }) => {
  await app.open('pages/meetingPackage/location_meeting/deal', { syoufk: 'jy-qingshan' })
  // Listening starts before the tap, or the response could be missed.
  const answered = page.waitForResponse(/reservationSign/)
  // The server really handles the booking, but its reply is held until the home page is reached,
  // so that it comes in after the change of account.
  await page.route(/reservationSign/, async (route) => {
    const response = await route.fetch()
    await page.waitForURL(/pages\/index\/home/)
    await route.fulfill({ response })
  })
  await app.tap('办理')
  await app.signInAs('李桂英')
  await answered
  await app.isAnswered()
  await expect(page.getByText('办理成功')).toBeHidden()
})
