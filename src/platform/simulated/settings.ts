import { keptList } from './lists'
import { inOtherApp } from './otherApp'
import { askInSheet, element } from './sheet'

const names = {
  camera: '相机',
  microphone: '麦克风',
  photos: '相册',
  location: '位置',
  contacts: '通讯录',
  calendar: '日历',
  notices: '通知',
  overlays: '悬浮窗',
  battery: '后台运行',
}
export type Allowance = keyof typeof names

/** These two are off on a new phone; the app asks for them by itself. */
const offAtFirst: Allowance[] = ['overlays', 'battery']
/** What the user has changed since. */
const changed = keptList<Allowance>('allowances')

export const isAllowed = (what: Allowance) => changed.read().includes(what) === offAtFirst.includes(what)

/** For a call or a recording. */
export const canFilm = () => isAllowed('camera') && isAllowed('microphone')

export function allow(what: Allowance, allowed: boolean) {
  const others = changed.read().filter((other) => other !== what)
  changed.write(allowed === offAtFirst.includes(what) ? [...others, what] : others)
}

/** The phone's settings of this app, with a switch for each thing that it may do. */
export function showSettings(only: Allowance[] = Object.keys(names) as Allowance[]) {
  const list = element('div')
  for (const what of only) {
    const row = list.appendChild(element('label'))
    const toggle = row.appendChild(element('input'))
    Object.assign(toggle, { type: 'checkbox', checked: isAllowed(what) })
    toggle.onchange = () => allow(what, toggle.checked)
    row.append(`允许${names[what]}`)
  }
  return inOtherApp(() =>
    askInSheet({ title: '模拟系统设置', content: list, buttons: { 返回应用: undefined } }),
  )
}
