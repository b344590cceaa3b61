import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { store } from '@/core/store'
import { useRegistrationForm } from './useRegistrationForm'

let form: ReturnType<typeof useRegistrationForm> | undefined
mountPages({
  'pages/index/home': () => {},
  'pages/addFamilies/addBaseInfo': () => {
    form = useRegistrationForm('family')
  },
})

const card = '44010619680312002X'
const permit = 'H12345678'

test.each([
  [card, '85361234567', '85361234567', '+853 61234567', '85361234567'],
  [permit, '85361234567', '85361234567', '+853 61234567', '85361234567'],
  [card, '13800138000', '13800138000', '+86 13800138000', '13800138000'],
  [card, '85213800138000', '13800138000', '+852 13800138000', '13800138000'],
])('with %s, %s stands as %s beside a mainland card, and as %s otherwise', async (...row) => {
  const [idcard, phone, onMainland, abroad, sent] = row
  store.familyinfo = { idcard, phone }
  form = undefined
  await relaunch('pages/index/home')
  await openPage('pages/addFamilies/addBaseInfo', { again_num: 'first' })
  await vi.waitUntil(() => form?.entries.idCard)
  const { entries, shape } = form!
  for (const isMainland of [idcard === card, idcard !== card, idcard === card]) {
    entries.isMainland = isMainland
    await nextTick()
    expect(isMainland ? entries.phone : `${entries.phoneType} ${entries.phone}`).toBe(
      isMainland ? onMainland : abroad,
    )
    expect(shape.value.record.phone).toBe(sent)
    expect(shape.value.problems).toContainEqual([false, '请输入正确手机号'])
  }
})
