import { pickUnit } from '../family/linkingSteps'
import { photograph } from '../family/photoSteps'
import { expect, test } from '../support'
import { fillOpening, shows } from '../visits/callSteps'

test.use({ signedInAs: '赵春梅' })

test('the ward heads’ phone is opened at a unit, and leads on to a talk with one of them', async ({
  app,
  page,
}) => {
  await app.open('pages/reception/videoPhone')
  await shows(app, '已开通单位', '暂无数据')
  await app.tap('添加')
  await app.isAt('pages/reception/aiphone')
  // Not every prison has ward heads on the phone.
  await app.tapRow('选择单位')
  await app.isAt('pages/reception/syoufkValidation')
  await app.back()
  await fillOpening(app, '青山监狱')
  const link = page.waitForRequest(/bindUnit/)
  await app.tap('提交')
  // Other services open without the number.
  expect((await link).postData()).toContain('phone=13800138006')
  await shows(app, '是否立刻进行监区长视讯电话预约')
  await app.tap('去预约')
  await app.isAt('pages/reception/needKnow')

  const familyPhone = { isShow: false, syouList: [{ syouName: '西山监狱', accountType: '3' }] }
  await app.editReplies<object>('rechargeTips', (tips) => Object.assign(tips, familyPhone))
  await app.open('pages/reception/videoPhone')
  await shows(app, '青山监狱已验证', '视讯账户可用余额', '充值')
  await expect(app.top).not.toContainText('西山监狱')
})

test('where the unit does not know the family, it applies with its own picture', async ({
  app,
  page,
  server,
}) => {
  await app.open('pages/reception/aiphone', { meetingType: 2 })
  await fillOpening(app, '西山监狱')
  await app.tap('提交')
  await shows(app, '关联失败', '请进行验证身份上传')
  await app.tap('验证身份')
  await app.isAt('pages/reception/addBaseInfo')

  await pickUnit(app, '西山监狱')
  await app.top.getByRole('textbox', { name: '服刑人员姓名' }).fill('赵磊')
  await app.fill({ 请输入服刑人员编号: '1101000321' })
  await app.tap('提交')
  await expect(page.getByText('请上传本人照片')).toBeVisible()
  await photograph(app, '本人照片', '身份证国徽面', '身份证头像面', '结婚证')
  await expect(app.top.getByRole('button', { name: '提交' })).not.toHaveClass(/dimmed/)
  await server.weatherOnce('replyLost', 'reqAiphoneAddfamilyverify')
  await app.tap('提交')
  await app.isAt('pages/addFamilies/familiesState')
  await shows(app, '资料审核结果会以短信形式通知您')
  const own = (await server.look('applications')).filter(
    ({ creuser }: { creuser: string }) => creuser === 'family-7',
  )
  expect(own).toMatchObject([{ syoufk: 'jy-xishan', photo: expect.stringContaining('files/') }])
})
