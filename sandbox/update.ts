/*
 * Tells the app whether a newer version exists, as set by the panel. Both share `release`, which
 * starts at "none" and returns there on `reset`.
 */
import { needs, okByCode, operations } from './server/operations'
import { panelAction } from './server/panelAction'
import { state } from './server/state'
import { picture } from './world/files'

const kinds = { none: '没有新版本', optional: '有可选的新版本', forced: '有必须安装的新版本' }
const release = state<{ kind: keyof typeof kinds }>('release', () => ({ kind: 'none' }))

export default operations({
  getForceUpdate: needs('version_num', ({ header, server }) => {
    // With no release the reply carries null in place of a version.
    if (release.kind === 'none') return okByCode(null)
    return okByCode({
      PLATFORM: header.get('OS_CLIENT'),
      VERSION_NUM: '9.0.0',
      ISUPDATE: release.kind === 'optional' ? '0' : '1',
      REMARK: '1.视讯电话更清晰\n2.预约更方便',
      DOWADD: picture(server, '安装包'),
    })
  }),
})

panelAction('新版本', () => {
  const names = Object.keys(kinds) as (keyof typeof kinds)[]
  // Steps through `kinds` in their written order and starts over: after "forced", at index 2, (2 +
  // 1) % 3 gives 0, "none".
  release.kind = names[(names.indexOf(release.kind) + 1) % names.length]!
  return kinds[release.kind]
})
