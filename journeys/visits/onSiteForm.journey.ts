/*
 * Tries to make the form for visits in person lose or mix up what was entered, by interrupting it,
 * reloading it, leaving it and removing a companion. The form is filled with a unit, an inmate and
 * photos, then handed on to the page of times, where the visit is confirmed and sent. Both pages
 * must keep their contents on the way forth and back, and the server's bookings show what was sent
 * in the end.
 */
import { pickUnit } from '../family/linkingSteps'
import { photograph, photosThere } from '../family/photoSteps'
import { expect, test } from '../support'
import type { App } from '../support/app'
import { madeOf, sendRefused } from './bookingSteps'
import { ring } from './callSteps'

test.use({ signedInAs: '王秀兰' })

const form = 'pages/meetingPackage/location_meeting/location_pernows'
const times = 'pages/meetingPackage/location_meeting/loction_selecttime'

const fillInmate = (app: App) => app.fill({ 请输入服刑人员姓名: '李明', 请输入服刑人员编号: '4401000123' })

test('a half-filled form outlives a unit not chosen, a lost photo, a call, a reload and the way back', async ({
  app,
  page,
  server,
}) => {
  await app.open(form)
  await pickUnit(app, '青山监狱')
  await fillInmate(app)
  // Anchored at the start only, because the button's text goes on with the unit that was chosen.
  const unit = app.top.getByRole('button', { name: /^选择单位/ })
  // Opens the units and leaves without choosing; 青山监狱 must still be there at the end.
  await unit.click()
  await app.back()
  await photograph(app, '身份证国徽面', '身份证头像面')

  // The third photo fails to upload. It stays in its place as a retry button and holds up the next
  // step until it is through.
  await server.weatherOnce('lost', 'reqFileUploadfileoftradition2')
  await app.tap('结婚证')
  await app.tap('使用相机')
  await page.getByRole('button', { name: '示例照片', exact: true }).click()
  const lost = app.top.getByRole('button', { name: '上传失败，点此重试' })
  await expect(lost).toBeVisible()
  await app.tap('下一步')
  await expect(page.getByText('有照片未上传成功')).toBeVisible()
  // The call interrupts the form while the photo is still missing; after it is declined, the retry
  // must still work.
  await ring(app, server)
  await app.tap('拒绝')
  await app.isAt(form)
  await lost.click()
  await expect(photosThere(app)).toHaveCount(3)
  await page.reload()
  await expect(photosThere(app)).toHaveCount(3)

  await app.back()
  await expect(page.getByText('您有预约信息未提交')).toBeVisible()
  await app.answer('取消')
  // Both clicks together may open the page of times just once, as a single step back has to reach
  // the form again.
  await app.top.getByRole('button', { name: '下一步' }).dblclick()
  await app.isAt(times)
  await app.back()
  await app.isAt(form)
  await expect(unit).toContainText('青山监狱')
  await expect(photosThere(app)).toHaveCount(3)
})

test('a companion who is removed and added again brings nothing of before', async ({ app, page, server }) => {
  await app.open(form)
  await pickUnit(app, '青山监狱')
  await fillInmate(app)
  await photograph(app, '身份证国徽面', '身份证头像面', '结婚证')

  const companion = app.top.getByRole('region', { name: '随行人员信息1' })
  const add = app.top.getByRole('button', { name: /^添加随行人员/ })
  const name = companion.getByPlaceholder('请输入随行人员姓名')
  await add.click()
  await name.fill('张三')
  await photograph(app, '身份证国徽面')
  await companion.getByRole('button', { name: '删除', exact: true }).click()
  await add.click()
  await expect(name).toHaveValue('')
  await app.tap('下一步')
  // The message numbers the companion, and asking for the name shows that 张三 was not kept behind
  // the empty field.
  await expect(page.getByText('请输入随行人员信息1姓名')).toBeVisible()

  await name.fill('李四')
  await companion.getByPlaceholder('请输入随行人员身份证号').fill('44010619700101001X')
  await photograph(app, '身份证国徽面', '身份证头像面', '结婚证')
  await app.tap('下一步')
  await app.isAt(times)
  await app.tap('提交')
  // Whether the visit is there already was looked up while people read the question.
  await app.isAnswered()
  // Counting begins after the earlier lookup was answered. The array fills as requests are made,
  // so finding it empty after the booking proves that confirming did not look again.
  const looks = app.countRequests('myAppointment')
  await app.tap('确认提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success-bd')
  expect(looks).toEqual([])
  expect(await madeOf(server)).toMatchObject([
    { type: 'meeting', perinfoname: '李明', followmanList: [{ name: '李四', relation: '父母' }] },
  ])
})

test('a visit that is refused before an answer has come is told as refused, and another one can be asked for', async ({
  app,
  server,
}) => {
  await app.open(form)
  await pickUnit(app, '青山监狱')
  await fillInmate(app)
  await photograph(app, '身份证国徽面', '身份证头像面', '结婚证')
  await app.tap('下一步')
  await app.isAt(times)
  await app.tap('提交')
  // A pattern, because the time in the message is not known here. The page of times stays usable,
  // and the next 提交 books without anything being entered again.
  await sendRefused(app, server, { operation: 'reqAiphoneAddaiphoneappoint', news: /^李明 .*的预约未通过$/ })
  await app.tap('提交')
  await app.answer('确认提交')
  await app.isAt('pages/meetingPackage/handle-success/handle-success-bd')
})
