import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'

/** Installs what is missing of the lock file, as after a clone or a pull; an optional package only when it is `needed`. */
export function installMissing(needed) {
  const wanted = packagesIn('package-lock.json')
  const present = packagesIn('node_modules/.package-lock.json')
  const isThere = ([path, { version, optional }]) =>
    !path || (optional && path !== `node_modules/${needed}`) || present[path]?.version === version
  if (present && Object.entries(wanted).every(isThere)) return

  console.log('Installing what is missing …')
  execFileSync('npm', [present ? 'install' : 'ci', '--no-audit', '--no-fund'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  })
}

function packagesIn(lockFile) {
  try {
    return JSON.parse(readFileSync(lockFile, 'utf8')).packages
  } catch {
    return undefined
  }
}
