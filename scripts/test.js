/*
 * Runs checks, unit tests, a build and browser journeys in rounds, and ends with one count of what
 * passed and failed. Each round maps a stage's name to a function that answers with `ok` and
 * `output`; `isGood` times it and prints the outcome. A round begins only if the one before was
 * good. The final count comes from the JSON reports that the runners leave in the results folder.
 */
import { readFileSync, rmSync } from 'node:fs'
import { installMissing } from './install.js'
import { testsAbout } from './testsAbout.js'

// These modules are imported only after the installation, as they may need packages that it
// brings.
installMissing()
const { run } = await import('./run.js')
const { prepareBrowser } = await import('./browser.js')
const { weighStart } = await import('./bench/weight.js')

const results = 'test-results'
const builtApp = `${results}/app`
const unitTests = `${results}/unit.json`
const journeys = `${results}/journeys.json`

async function build() {
  const built = await run(`vite build --outDir ${builtApp} --emptyOutDir`, { VITE_SERVER: '/server/' })
  // The weighing's answer becomes that of the whole stage, so it too needs `ok` and `output`.
  return built.ok ? weighStart(builtApp) : built
}
const runUnitTests = (files = []) =>
  run(`vitest run ${files.join(' ')} --reporter=default --reporter=json --outputFile=${unitTests}`)
// A colour would hide a line from those who look for it below.
const walk = (files = []) =>
  run(
    `playwright test --retries=1 ${files.join(' ')}`,
    { BUILT_APP: builtApp, FORCE_COLOR: '0' },
    tellProgress,
  )

const readyToWalk = { Build: build, Browser: prepareBrowser }
const all = [
  { Checks: () => run('node scripts/check.js'), 'Unit tests': () => runUnitTests(), ...readyToWalk },
  { Journeys: () => walk() },
]

/** `npm test booking` is for a quick answer, and leaves out the checks. */
function about(words) {
  const unknown = words.find((word) => !testsAbout(word).length)
  if (unknown) {
    console.log(`No feature, unit test or journey has "${unknown}" in its name.`)
    process.exit(1)
  }
  const files = [...new Set(words.flatMap((word) => testsAbout(word)))]
  console.log(`${files.join('\n')}\n`)
  const walks = files.filter((file) => file.endsWith('.journey.ts'))
  const units = files.filter((file) => !walks.includes(file))
  // With no unit tests this spreads 0, which adds nothing. A choice without journeys leaves the
  // second round empty, and the loop stops there.
  return [
    { ...(units.length && { 'Unit tests': () => runUnitTests(units) }), ...(walks.length && readyToWalk) },
    walks.length ? { Journeys: () => walk(walks) } : {},
  ]
}

async function isGood([name, stage]) {
  const start = Date.now()
  const { ok, output } = await stage()
  const seconds = Math.round((Date.now() - start) / 1000)
  console.log(ok ? `${name}: good, ${seconds} s` : `${output}\n\n${name} failed after ${seconds} s`)
  // Takes the line such as "  1 flaky" together with the lines indented by four spaces below it,
  // which name the tests.
  const [secondTries] = /^ +\d+ flaky\n( {4}.+\n)+/m.exec(output) ?? []
  if (ok && secondTries) console.log(`  Passed only at the second try:\n${secondTries}`)
  return ok
}

/** A journey that has failed is done after its second try. */
function tellProgress(output) {
  const [, all] = /^Running (\d+) tests? /m.exec(output) ?? []
  // Passed and skipped tests count by their mark, so three of them after "Running 12 tests" give
  // "3 of 12 done".
  const done = output.match(/^ {2}([✓-]|ok|\S+ .* \(retry #1\)) /gm) ?? []
  if (all) console.log(`  ${done.length} of ${all} done`)
}

const words = process.argv.slice(2)
// Reports of an earlier run would otherwise be counted when a runner does not get as far as
// writing its own.
rmSync(results, { recursive: true, force: true })
let isAllGood = true
// The stages of a round run side by side.
for (const round of words.length ? about(words) : all) {
  const stages = Object.entries(round)
  if (!isAllGood || !stages.length) break
  console.log(`${stages.map(([name]) => name).join(', ')} …`)
  isAllGood = (await Promise.all(stages.map(isGood))).every(Boolean)
}

const { numPassedTests = 0, numFailedTests = 0 } = report(unitTests)
const { expected = 0, flaky = 0, unexpected = 0 } = report(journeys).stats ?? {}
const failed = numFailedTests + unexpected
// A stage can fail without a failed test, as a broken build does; the line then still says "1
// failed".
console.log(`${numPassedTests + expected + flaky} passed, ${isAllGood ? failed : Math.max(failed, 1)} failed`)
process.exitCode = isAllGood ? 0 : 1

/** What a runner wrote down; nothing when it has not come so far. */
function report(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}
