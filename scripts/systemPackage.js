import { setTimeout as pause } from 'node:timers/promises'
import { run } from './run.js'

const isLocked = /^E: Could not get lock|locked by another process/m

/** Installs one of Debian's packages; answers as `run` does. Another installation is waited for, two minutes at most. */
export async function installPackage(name, lastTry = Date.now() + 2 * 60_000) {
  // In English, whatever the machine speaks.
  const done = await run(`apt-get update && apt-get install -y ${name}`, { LC_ALL: 'C' })
  if (done.ok || !isLocked.test(done.output) || Date.now() >= lastTry) return done
  await pause(10_000)
  return installPackage(name, lastTry)
}
