/*
 * Runs the project's checks in turn and prints the faults of each. A check answers a list of
 * faults, empty when it passes; one with faults sets the exit code to 1, yet the rest still run.
 */
import { installMissing } from './install.js'

// Comes before the dynamic imports, since static ones would load ahead of it.
installMissing()
const { run } = await import('./run.js')
const { wrongImports } = await import('./checks/imports.js')
const { unlistedSettings } = await import('./checks/settings.js')
const { attachedRoutes, attachedTwice, countPages, forNobody } = await import('./checks/pages.js')

const command = async (line) => {
  const { ok, output } = await run(line, { FORCE_COLOR: process.stdout.isTTY ? '1' : '0' })
  return ok ? [] : [output]
}

/**
 * Set by the Pages check and read by the final count, after the loop.
 */
let attached
async function checkPages() {
  attached = await attachedRoutes()
  return [...attachedTwice(attached), ...forNobody(attached)]
}

const checks = {
  'Format and lint': () => command('biome check . --error-on-warnings --max-diagnostics=100'),
  Imports: wrongImports,
  Settings: unlistedSettings,
  'Stand-in': async () => (await import('./checks/standIn.js')).standInFaults(),
  Types: () => command('vue-tsc --noEmit'),
  Pages: checkPages,
}

for (const [name, check] of Object.entries(checks)) {
  const faults = await check()
  console.log(`${faults.length ? '✗' : '✓'} ${name}`)
  if (!faults.length) continue
  console.log(`${faults.join('\n')}\n`)
  process.exitCode = 1
}
console.log(countPages(attached))
