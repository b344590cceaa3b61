/*
 * Checks the monthly book of roll calls and the guides that open from the roll call and the my
 * tab. Roll calls get into the book from another phone or by a call, and the tests compare the
 * rows of a day with what was put there, also when answers are slow or lost.
 */
import { expect, test } from '../support'
import { ring, shows, talk } from '../visits/callSteps'
import { hub, takeElsewhere } from './correctionSteps'

const history = 'pages/shejiao/statistics'

test.use({ signedInAs: '周志远' })

test('a roll call taken by phone stands in the book of its day', async ({ app, page, server }) => {
  await takeElsewhere(server)
  await app.open(hub)
  await app.tap('统计')
  await app.isAt(history)
  await shows(app, '2027-06-09', '已提交10:00线上点名河西街')

  // The call adds a second roll call a minute after the first. The array below fixes the order,
  // newest first, and the calendar must mark the 9th as 点名正常 although the older one is only 已提交.
  await ring(app, server, 'shejiao')
  await talk(app, page, 1)
  await shows(app, '点名成功')
  await app.tap('完成')

  await app.isAt(history)
  await expect(app.top.getByRole('listitem')).toContainText([
    '点名正常10:01手动点名东经',
    '已提交10:00线上点名河西街',
  ])
  await expect(app.top.getByRole('button', { name: '9 点名正常' })).toBeVisible()
})

test('each day shows its own roll calls, also after quick taps and failures', async ({
  app,
  page,
  server,
}) => {
  await server.weatherOnce('lost', 'checkroll_record_list')
  await app.open(history)
  await shows(app, '获取统计数据失败！')
  await app.tap('重试')

  // Registered before the tap and awaited only after the second day is chosen. The 6th is answered
  // slowly, so its rows come in when the 2nd is already shown and must not replace them.
  const late = page.waitForResponse((reply) => Boolean(reply.request().postData()?.includes('2027-06-06')))
  await server.weatherOnce('slow', 'checkroll_record_detail')
  await app.tap('6 点名异常')
  await app.tap('2 已提交补点名')
  await (await late).finished()
  await app.isAnswered()
  await expect(app.top.getByRole('listitem')).toHaveText([
    '已提交补点名08:12线上点名广东省广州市荔湾区河西街',
  ])

  await server.weatherOnce('lost', 'checkroll_record_detail')
  await app.tap('6 点名异常')
  await shows(app, '加载失败网络连接失败！')
  await app.tap('重新加载')
  await shows(app, '点名异常', '不在规定的活动区域内', '录像与人脸不匹配')

  // Another month opens on its first day, which has no roll call here; the 31st then has two.
  await app.tap('上个月')
  await shows(app, '2027-05-01', '当天无点名记录')
  await app.tap('31 点名正常')
  await expect(app.top.getByRole('listitem')).toHaveCount(2)
})

test('the guides open from the roll call and, on Android, from the my tab', async ({ app }) => {
  await app.open(hub)
  await app.tap('使用说明')
  await shows(app, '社矫服务使用说明', '仍然不行')

  for (const [brand, step] of [
    ['OPPO', '允许完全后台行为'],
    ['Nokia', '省电策略'],
  ] as const) {
    // The phone is changed before the page is opened, and the guide must name a different step for
    // each brand below the same warning.
    await app.changePhone({ platform: 'android', brand })
    await app.open('pages/my/my')
    await app.tapRow('权限设置')
    await shows(app, '请勿开启 “省电模式”', step)
  }
})
