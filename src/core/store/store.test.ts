import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'

/** The app as it starts after a restart: the module anew, the phone's storage as it was left. */
async function start() {
  vi.resetModules()
  return (await import('.')).store
}

beforeEach(() => localStorage.clear())

it('brings back what was written before the restart, nested changes included, and nothing readable', async () => {
  const store = await start()
  store.familyinfo = { id: 'f1', phone: '13800138000' }
  store.remarks_history.content = '盼你早日回家 🏠'
  store.followerList.push({ name: '李梅' })
  await nextTick()
  store.followerList[0]!.name = '李雪梅'
  await nextTick()

  const again = await start()
  expect(again.familyinfo).toEqual({ id: 'f1', phone: '13800138000' })
  expect(again.remarks_history.content).toBe('盼你早日回家 🏠')
  expect(again.followerList).toEqual([{ name: '李雪梅' }])
  expect(again.fontSize).toBe(28)
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/13800138000|梅|回家/)
})

it('writes only the field that changed', async () => {
  const store = await start()
  Object.assign(store, { mailtext: '第一封信', postcardText: '新年好' })
  await nextTick()
  const before = { ...localStorage }
  store.postcardText = '新年快乐'
  await nextTick()
  const changed = Object.keys(before).filter((key) => localStorage[key] !== before[key])
  expect(changed).toEqual(['store.postcardText'])
})

it('goes on writing a field after the page that used it first has closed', async () => {
  const store = await start()
  const page = effectScope()
  page.run(() => store.mailtext)
  page.stop()
  store.mailtext = '第一封信'
  await nextTick()
  expect((await start()).mailtext).toBe('第一封信')
})

it('starts with the first value of a field that cannot be read, and with all others as they were', async () => {
  const store = await start()
  Object.assign(store, { fontSize: 36, familyphone: '13800138000' })
  await nextTick()
  localStorage.setItem('store.fontSize', 'torn')
  vi.spyOn(console, 'warn').mockImplementation(() => {})

  const again = await start()
  expect([again.fontSize, again.familyphone]).toEqual([28, '13800138000'])
})

it('signs out: the account and its bookings go, settings and drafts stay', async () => {
  const store = await start()
  store.familyinfo = { id: 'f1' }
  store.userinfo = { communityUserId: 'c1' }
  store.selectPerinfo = { name: '张强' }
  store.promiseStatus.battery = false
  store.fontSize = 36
  store.remarks_history = { content: '未写完' }
  store.resetState()

  expect([store.familyinfo, store.userinfo, store.selectPerinfo]).toEqual([{}, {}, {}])
  expect([store.communityDuration, store.search_longmeeting_url]).toEqual([{}, {}])
  expect(store.promiseStatus.battery).toBe(true)
  expect([store.fontSize, store.remarks_history.content]).toEqual([36, '未写完'])

  store.promiseStatus.battery = false
  store.resetState()
  expect(store.promiseStatus.battery).toBe(true)
})

it.each([
  ['to the same account', ['f1'], '未写完'],
  ['not to another one', ['f2'], undefined],
  ['to the same account after another one', ['f2', 'f1'], '未写完'],
])('shows the kept draft after a restart %s', async (_, ids, content) => {
  const store = await start()
  store.familyinfo = { id: 'f1' }
  store.remarks_history = { content: '未写完' }
  store.fontSize = 36
  store.resetState()
  await nextTick()

  const again = await start()
  for (const id of ids) again.familyinfo = { id }
  expect([again.remarks_history.content, again.fontSize]).toEqual([content, 36])
})

it('keeps a letter for its family when another phone signs it out, also on a full phone, until it signs out itself', async () => {
  let store = await start()
  const letter = { mailtext: '盼你早日回家'.repeat(50), mailpiclist: [{ photoAbUrl: '/a', photoUrl: 'a' }] }
  const written = () => [store.mailtext, store.mailpiclist, store.isPenOrLine]
  const whole = [letter.mailtext, letter.mailpiclist, 'line']
  store.familyinfo = { id: 'f1' }
  Object.assign(store, { ...letter, isPenOrLine: 'line' })
  await nextTick()
  const room = JSON.stringify({ ...localStorage }).length + 1000
  const { setItem } = Storage.prototype
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation((key, text) => {
    if (JSON.stringify({ ...localStorage, [key]: text }).length > room) throw new Error('full')
    setItem.call(localStorage, key, text)
  })
  store.resetState({ isByOtherPhone: true })
  await nextTick()

  store = await start()
  store.familyinfo = { id: 'f2' }
  expect(written()).toEqual(['', [], ''])
  Object.assign(store, { mailtext: '第二封信', isPenOrLine: 'line' })
  await nextTick()
  store.resetState()
  await nextTick()

  store = await start()
  store.familyinfo = { id: 'f1' }
  expect(written()).toEqual(whole)
  await nextTick()
  full.mockRestore()
  store = await start()
  expect(written()).toEqual(whole)
  store.resetState()
  store.familyinfo = { id: 'f1' }
  expect(written()).toEqual(['', [], 'line'])
})

it('keeps in memory what a full phone does not store: it may say what was paid', async () => {
  vi.resetModules()
  const { keptForFamily } = await import('.')
  keptForFamily('order').write('old')
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  keptForFamily('order').write('paid')
  expect(keptForFamily('order').read()).toBe('paid')
  full.mockRestore()
  keptForFamily('order').write(undefined)
  expect(keptForFamily('order').read()).toBeUndefined()
})

it('brings back after a restart the older text of a draft that a full phone did not store, and no other older value', async () => {
  const store = await start()
  const { draftForFamily, keptForFamily } = await import('.')
  async function write(text: string) {
    Object.assign(store, { mailtext: text, hzfcode: text })
    draftForFamily('draft').write(text)
    keptForFamily('order').write(text)
    await nextTick()
  }
  await write('盼你')
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  await write('盼你早日回家')
  full.mockRestore()
  expect(draftForFamily('draft').read()).toBe('盼你早日回家')

  const again = await start()
  const restarted = await import('.')
  expect([again.mailtext, restarted.draftForFamily('draft').read()]).toEqual(['盼你', '盼你'])
  expect([again.hzfcode, restarted.keptForFamily('order').read()]).toEqual(['', undefined])
})
