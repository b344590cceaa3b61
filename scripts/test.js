import { readFileSync, rmSync } from 'node:fs'
import { installMissing } from './install.js'
import { testsAbout } from './testsAbout.js'

installMissing()
const { run } = await import('./run.js')

const results = 'test-results'
const builtApp = `${results}/app`
const unitTests = `${results}/unit.json`
const journeys = `${results}/journeys.json`
const standIn = { VITE_SERVER: '/server/' }

const unitStage = (files = []) => ({
  'Unit tests': () =>
    run(`vitest run ${files.join(' ')} --reporter=default --reporter=json --outputFile=${unitTests}`),
})
const journeyStages = (files = []) => ({
  Build: () => run(`vite build --outDir ${builtApp} --emptyOutDir`, standIn),
  'Weight of the start': async () => (await import('./bench/weight.js')).weighStart(builtApp),
  Browser: async () => (await import('./browser.js')).prepareBrowser(),
  Journeys: () => run(`playwright test ${files.join(' ')}`, { BUILT_APP: builtApp }),
})

/** `npm test booking` is for a quick answer, and leaves out the checks. */
function stagesAbout(words) {
  const unknown = words.find((word) => !testsAbout(word).length)
  if (unknown) {
    console.log(`No feature, unit test or journey has "${unknown}" in its name.`)
    process.exit(1)
  }
  const files = [...new Set(words.flatMap((word) => testsAbout(word)))]
  console.log(`${files.join('\n')}\n`)
  const walks = files.filter((file) => file.endsWith('.journey.ts'))
  const units = files.filter((file) => !walks.includes(file))
  return { ...(units.length && unitStage(units)), ...(walks.length && journeyStages(walks)) }
}

const words = process.argv.slice(2)
const stages = words.length
  ? stagesAbout(words)
  : { Checks: () => run('node scripts/check.js'), ...unitStage(), ...journeyStages() }

rmSync(results, { recursive: true, force: true })
let isGood = false
for (const [name, stage] of Object.entries(stages)) {
  const start = Date.now()
  console.log(`${name} …`)
  const { ok, output } = await stage()
  isGood = ok
  const seconds = Math.round((Date.now() - start) / 1000)
  if (!ok) {
    console.log(`${output}\n\n${name} failed after ${seconds} s`)
    break
  }
  console.log(`  good, ${seconds} s`)
  const [secondTries] = /^ +\d+ flaky\n( {4}.+\n)+/m.exec(output) ?? []
  if (secondTries) console.log(`  Passed only at the second try:\n${secondTries}`)
}

const { numPassedTests = 0, numFailedTests = 0 } = report(unitTests)
const { expected = 0, flaky = 0, unexpected = 0 } = report(journeys).stats ?? {}
const failed = numFailedTests + unexpected
console.log(`${numPassedTests + expected + flaky} passed, ${isGood ? failed : Math.max(failed, 1)} failed`)
process.exitCode = isGood ? 0 : 1

/** What a runner wrote down; nothing when it has not come so far. */
function report(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}
