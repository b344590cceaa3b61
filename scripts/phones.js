// Makes the Android and iOS projects from the built app: `npm run phones`. Run again after every change.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { installMissing } from './install.js'
import { android } from './phones/android.js'
import { ios } from './phones/ios.js'

if (Number.parseInt(process.versions.node, 10) < 22)
  stop(`npm run phones needs Node 22 or newer; this is ${process.version}, which is enough for all else.`)

installMissing('@capacitor/cli')
const { loadEnv } = await import('vite')
if (!/^https:/i.test(loadEnv('production', process.cwd(), 'VITE_').VITE_SERVER ?? ''))
  stop('Phones only reach a real server, and only by https: set VITE_SERVER to its address, in .env.local.')

run('vite', 'build')
for (const platform of ['android', 'ios']) run('cap', existsSync(platform) ? 'sync' : 'add', platform)
android()
ios()

console.log('\nAndroid: open android/ in Android Studio. iPhone: on a Mac, `npx cap open ios`.')
console.log(
  'Calls, payments, push and the document camera need the native halves named in src/platform/vendors.ts.',
)

function stop(reason) {
  console.error(reason)
  process.exit(1)
}

/** The tool says itself what went wrong; CI keeps it from asking questions. */
function run(...command) {
  const { status } = spawnSync('npx', ['--no-install', ...command], {
    stdio: 'inherit',
    env: { ...process.env, CI: '1' },
  })
  if (status !== 0) process.exit(1)
}
