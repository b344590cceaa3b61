// Makes the Android and iOS projects from the built app: `npm run phones`. Run again after every change.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { loadEnv } from 'vite'

const { abilities, otherApps, urlSchemes } = JSON.parse(
  readFileSync(new URL('phones.json', import.meta.url), 'utf8'),
)

/** The tool says itself what went wrong; CI keeps it from asking questions. */
function run(...command) {
  const { status } = spawnSync('npx', ['--no-install', ...command], {
    stdio: 'inherit',
    env: { ...process.env, CI: '1' },
  })
  if (status !== 0) process.exit(1)
}

const lines = (items, line) => items.map(line).join('\n')

/** Puts each text before its tag, in place of what this script wrote there earlier. */
function write(file, texts) {
  const [start, end] = ['<!-- from scripts/phones.json -->\n', '<!-- end -->\n']
  let written = readFileSync(file, 'utf8').replace(new RegExp(`${start}[^]*?${end}`, 'g'), '')
  for (const [tag, text] of Object.entries(texts)) {
    const at = written.lastIndexOf(tag)
    if (at < 0) throw new Error(`${file} has no ${tag}`)
    written = `${written.slice(0, at)}${start}${text}\n${end}${written.slice(at)}`
  }
  // The app's storage holds personal data: Android's backups must not carry it away.
  writeFileSync(file, written.replace('allowBackup="true"', 'allowBackup="false"'))
}

function android() {
  const permissions = abilities.flatMap((ability) => ability.android)
  write('android/app/src/main/AndroidManifest.xml', {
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
}

function ios() {
  const texts = Object.entries(Object.assign({}, ...abilities.map((ability) => ability.ios)))
  const list = (items) => `<array>\n${lines(items, (item) => `<string>${item}</string>`)}\n</array>`
  write('ios/App/App/Info.plist', {
    '</dict>': `${lines(texts, ([key, text]) => `<key>${key}</key>\n<string>${text}</string>`)}
<key>CFBundleLocalizations</key>
${list(['zh-Hans'])}
<key>LSApplicationQueriesSchemes</key>
${list(otherApps.ios)}
<key>CFBundleURLTypes</key>
<array>
<dict>
<key>CFBundleURLSchemes</key>
${list(urlSchemes)}
</dict>
</array>`,
  })
}

if (!/^https?:/.test(loadEnv('production', process.cwd(), 'VITE_').VITE_SERVER ?? '')) {
  console.error('A phone cannot reach the stand-in: set VITE_SERVER to a real server, in .env.local.')
  process.exit(1)
}
run('vite', 'build')
for (const platform of ['android', 'ios']) run('cap', existsSync(platform) ? 'sync' : 'add', platform)
android()
ios()

console.log('\nAndroid: open android/ in Android Studio. iPhone: on a Mac, `npx cap open ios`.')
console.log(
  'Calls, payments, push and the document camera need the native halves named in src/platform/vendors.ts.',
)
