import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import { abilities, buildNumber, change, otherApps, urlSchemes, version } from './project.js'

const main = 'android/app/src/main'

export function android() {
  const permissions = abilities.flatMap((ability) => ability.android ?? [])
  insert(`${main}/AndroidManifest.xml`, {
    '</activity>': `<intent-filter>
<action android:name="android.intent.action.VIEW" />
<category android:name="android.intent.category.DEFAULT" />
<category android:name="android.intent.category.BROWSABLE" />
${lines(urlSchemes, (scheme) => `<data android:scheme="${scheme}" />`)}
</intent-filter>`,
    '</manifest>': `${lines(permissions, (name) => `<uses-permission android:name="android.permission.${name}" />`)}
<queries>
${lines(otherApps.android, (name) => `<package android:name="${name}" />`)}
</queries>`,
  })
  change(`${main}/AndroidManifest.xml`, [
    // The app's storage holds personal data: Android's backups must not carry it away.
    [/allowBackup="\w+"/, 'allowBackup="false"'],
  ])
  change(`${main}/java/app/tamsel/family/MainActivity.java`, [
    // Android sends a POST again by itself when a kept connection breaks. Some have read this setting before the app
    // starts: src/platform/download.ts tells those with each request.
    [
      /(extends BridgeActivity \{)(\n.*http\.keepAlive.*\n)?/,
      '$1\n    static { System.setProperty("http.keepAlive", "false"); }\n',
    ],
  ])
  change('android/app/build.gradle', [
    [/versionCode .*/, `versionCode ${buildNumber(version)}`],
    [/versionName .*/, `versionName "${version}"`],
  ])
  cpSync(new URL('res', import.meta.url), `${main}/res`, { recursive: true })
}

const lines = (items, line) => items.map(line).join('\n')

/** Puts each text before its tag, in place of what was put there earlier. */
function insert(file, texts) {
  const [start, end] = ['<!-- from scripts/phones.json -->\n', '<!-- end -->\n']
  let written = readFileSync(file, 'utf8').replace(new RegExp(`${start}[^]*?${end}`, 'g'), '')
  for (const [tag, text] of Object.entries(texts)) {
    const at = written.lastIndexOf(tag)
    if (at < 0) throw new Error(`${file} has no ${tag}`)
    written = `${written.slice(0, at)}${start}${text}\n${end}${written.slice(at)}`
  }
  writeFileSync(file, written)
}
