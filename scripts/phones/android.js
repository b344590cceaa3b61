import { cpSync } from 'node:fs'
import { abilities, buildNumber, change, insert, lines, otherApps, urlSchemes, version } from './project.js'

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
    // An Android that reads this only now keeps no connection: the others are told by src/platform/download.ts.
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
