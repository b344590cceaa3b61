/*
 * Changes the user's own profile, follows others and looks at profiles as a visitor and without a
 * community account. A new photo, name or signature waits for `server.decide`, and until then the
 * page must show the old one. Lost requests and replies come between, and the page has to end up
 * with what the server holds.
 */
import { expect, test } from '../support'
import { shows } from '../visits/callSteps'

const expert = { userId: 'community-expert-1' }

test.describe('one’s own profile', () => {
  test.use({ signedInAs: '王秀兰' })

  test('shows a new photo, name and signature once they are approved', async ({ app, page, server }) => {
    await page.getByRole('navigation', { name: '主菜单' }).getByText('我的').click()
    await app.tapRow('家属8000')
    await shows(app, '2 关注', '2 粉丝')

    await app.tap('头像')
    await app.answer('更换头像')
    await app.tap('拍一张照片')
    await page.getByRole('button', { name: '示例照片', exact: true }).click()
    await server.weatherOnce('slow', 'uploadPhoto')
    await app.answer('确定')
    await expect(page.getByText('提交成功，审核通过后展示')).toBeVisible()
    await app.isAnswered()
    const photo = app.top.getByRole('button', { name: '头像' }).locator('img')
    // 提交成功 means only that the photo is waiting, so none may show yet.
    await expect(photo).toHaveCount(0)
    await server.decide('通过', '新头像')
    await app.pullDown()
    // The natural size is that of the picture itself and 0 if it did not load, so this proves more
    // than an element on the page.
    await expect(photo).toHaveJSProperty('naturalWidth', 300)
    await expect(photo).toHaveJSProperty('naturalHeight', 300)

    await app.tapRow('性别')
    await server.weatherOnce('replyLost', 'editCommunityUserInfo')
    await app.answer('女')
    await expect(page.getByText('修改成功')).toBeVisible()
    await expect(app.top.getByRole('button', { name: '性别 女' })).toBeVisible()

    await app.tapRow('昵称')
    // The blank is refused while typing, before anything is saved.
    await app.fill({ 请输入昵称: '盼 归' })
    await expect(page.getByText('昵称不能含有特殊字符')).toBeVisible()
    await app.fill({ 请输入昵称: '盼归' })
    await server.weatherOnce('lost', 'editUserinfo')
    await app.tap('保存')
    await expect(page.getByText('网络连接失败,请稍后重试')).toBeVisible()
    await expect(app.top.getByPlaceholder('请输入昵称')).toHaveValue('盼归')
    await app.tap('保存')
    await app.isAt('pages/user/userCenter/userCenter')
    // The new name is not approved yet, so the old one must still stand here.
    await shows(app, '家属8000')

    await app.tapRow('签名')
    await app.fill({ 介绍一下自己吧: '慢慢来' })
    // Leaving with an unsaved signature asks first; 取消 stays on the page and keeps the words for
    // 保存.
    await app.back()
    await app.answer('取消')
    await app.tap('保存')
    await app.isAt('pages/user/userCenter/userCenter')
    await server.decide('通过', '新昵称')
    await server.decide('拒绝', '新签名')
    await app.back()
    // The name was approved and the signature refused, so the new name stands above the usual text
    // for an empty signature.
    await shows(app, '盼归', '这个人很懒')
  })

  test('follows others, and shows what the server holds of it', async ({ app, server }) => {
    const sent = app.countRequests('addAttention')
    await app.open('pages/user/userCenter/userCenter')
    await app.tapRow('2 粉丝')
    await app.tapRow('老吴头')
    await shows(app, '0 粉丝')
    await server.weatherOnce('replyLost', 'addAttention')
    // Two quick taps must send one request, and its lost reply must not hide that the follow took
    // effect.
    await app.top.getByRole('button', { name: '关注TA' }).dblclick()
    await expect(app.top.getByRole('button', { name: '互相关注' })).toBeVisible()
    await shows(app, '1 粉丝')
    expect(sent).toHaveLength(1)

    await app.back()
    await server.weatherOnce('lost', 'cancelAttention')
    const uncle = app.top.getByRole('listitem').filter({ hasText: '老吴头' })
    // The list says 相互关注 where the profile says 互相关注.
    await uncle.getByRole('button', { name: '相互关注' }).click()
    await expect(app.top.page().getByText('连接超时，请稍后重试')).toBeVisible()
    await uncle.getByRole('button', { name: '相互关注' }).click()
    // Without `exact` the name would also match 相互关注, and the check would pass too early.
    await expect(uncle.getByRole('button', { name: '关注', exact: true })).toBeVisible()
    await app.back()
    await shows(app, '2 关注')
  })
})

test('visitors read a profile, and sign in to follow', async ({ app }) => {
  await app.open('pages/user/userCenter/userCenter', expert)
  await shows(app, '林晓雯', '家庭关系与儿童心理')
  await app.tapRow('1 关注')
  await shows(app, 'TA的关注', '盼归的梅')
  await app.back()
  await app.tap('关注TA')
  await app.finishSignIn()
  await app.isAt('pages/user/userCenter/userCenter')
  // The tap from before the sign-in is carried out after it, without another one.
  await expect(app.top.getByRole('button', { name: '已关注' })).toBeVisible()
})

test.describe('without an account in the community', () => {
  test.use({ signedInAs: '13800138020' })

  test('people hear why they have no profile', async ({ app, page, server }) => {
    // With this failure the app cannot know yet whether there is a community account, so it offers
    // a new try first; the real reason comes after it.
    await server.weatherOnce('lost', 'communityLogin')
    await app.open('pages/user/userFans/userFans')
    await app.isAt('pages/user/userCenter/userCenter')
    await app.tap('重新加载')
    await shows(app, '您还没有社区账号')
    await app.tap('看看资讯')
    await app.isAt('pages/information/information')

    await app.open('pages/user/userCenter/userCenter', expert)
    await app.tap('关注TA')
    await expect(page.getByText('您还没有社区账号，暂时不能关注别人')).toBeVisible()
  })
})
