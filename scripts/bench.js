import { installMissing } from './install.js'

installMissing()
const { chromium } = await import('@playwright/test')
const { build, createServer, preview } = await import('vite')
const { findBrowser } = await import('./browser.js')
const { buildApp } = await import('./build.js')
const { timeCipher, timeKeystrokes, timeSums, timeTap } = await import('./bench/measures.js')
const { prepareStarts } = await import('./bench/starts.js')
const { kilobytesBeforeHome } = await import('./bench/weight.js')

process.env.VITE_SERVER = '/server/'
const timesSlower = 4
const starts = 11
const tries = 31
const emptyPage = 'scripts/bench/index.html'
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }

const browser = await chromium.launch({ executablePath: findBrowser() })
const app = await served('test-results/bench/app', buildApp)
const empty = await served('test-results/bench/empty', (outDir) =>
  build({ logLevel: 'warn', build: { outDir, emptyOutDir: true, rolldownOptions: { input: emptyPage } } }),
)
// Only now: a development server in the same process would turn the builds into development builds.
const sources = await (await createServer({ logLevel: 'error', server: { port: 0 } })).listen()

await printStart()
await printTap()
await printModules()
await browser.close()
// Requests may still be on their way to the stand-in server.
process.exit()

/** Starts of the built app by somebody who is signed in, each beside one of an empty page with the same kit. */
async function printStart() {
  const own = await startsOf(addressOf(app), 'app', '[data-route="pages/index/home"]', signIn)
  const emptyAddress = addressOf(empty) + emptyPage
  const least = await startsOf(emptyAddress, 'empty', '#app', (page) => page.goto(emptyAddress))
  const typical = await inTurns(starts, own, least)
  const ratio = typical(({ own, least }) => own.milliseconds / least.milliseconds)
  const home = typical(({ own }) => own.milliseconds)
  const nothing = typical(({ least }) => least.milliseconds)
  const kilobytes = typical(({ own }) => own.kilobytes)
  print('Cold start to a usable home, against an empty page', ratio, 'times', 2)
  print('  home', home, 'ms')
  print('  the empty page', nothing, 'ms')
  print('Fetched before home is usable', kilobytes, 'KB', kilobytesBeforeHome)
}

function startsOf(address, name, place, use) {
  return prepareStarts({
    address,
    place,
    folder: `test-results/bench/phone-${name}`,
    browser: { ...phone, executablePath: findBrowser() },
    slowDown,
    use,
  })
}

/** A family's first start. */
async function signIn(page) {
  const { usePhone } = await sources.ssrLoadModule('/journeys/support/usedPhone.ts')
  await usePhone(page)
  await page.goto(addressOf(app))
  // The app settles in after its first page, and hears the panel from then on.
  await page.waitForLoadState('networkidle')
  const demo = { phone: '13800138000', password: 'family2026' }
  await page.evaluate((detail) => dispatchEvent(new CustomEvent('sandbox:sign-in', { detail })), demo)
  await page.waitForFunction(() => localStorage.getItem('store.familyinfo'))
}

/** Taps that open a loaded page, each beside one that opens a page of the same kit alone. */
async function printTap() {
  const route = 'pages/login/find-pwd'
  const own = await tapsOn(`${addressOf(app)}#/pages/login/loginPwd`, '忘记密码', `[data-route="${route}"]`)
  const least = await tapsOn(addressOf(empty) + emptyPage, '就绪', '#next')
  await printRatio('A tap opens a loaded page, against the kit alone', 1.6, {
    'the loaded page': own,
    'the kit alone': least,
  })
  for (const context of browser.contexts()) await context.close()
}

async function tapsOn(address, name, place) {
  const page = await (await browser.newContext(phone)).newPage()
  await slowDown(page)
  await page.goto(address)

  async function tap() {
    const time = page.evaluate(timeTap, place)
    await page.getByRole('button', { name }).click()
    const milliseconds = await time
    await page.goBack()
    return milliseconds
  }
  // The first one has to load the page.
  await tap()
  return tap
}

/** A busy machine slows both down. Answers what is typical of the rounds. */
async function inTurns(rounds, own, least) {
  const pairs = []
  for (let round = 0; round < rounds; round++) pairs.push({ own: await own(), least: await least() })
  return (what) => median(pairs.map(what))
}

async function printModules() {
  const page = await browser.newPage()
  await page.goto(addressOf(sources) + emptyPage)
  const timed = (measure) => () => page.evaluate(measure)
  const sums = timed(timeSums)
  await printRatio('Enciphering 100,000 characters, against sums', 3, {
    'the cipher': timed(timeCipher),
    sums,
  })
  await printRatio('200 keystrokes in a store of 1 MB, against sums', 3, {
    keystrokes: timed(timeKeystrokes),
    sums,
  })
}

async function printRatio(what, limit, times) {
  const typical = await inTurns(tries, ...Object.values(times))
  const ratio = typical(({ own, least }) => own / least)
  const own = typical(({ own }) => own)
  const least = typical(({ least }) => least)
  const [ownName, leastName] = Object.keys(times)
  print(what, ratio, 'times', limit)
  print(`  ${ownName}`, own, 'ms')
  print(`  ${leastName}`, least, 'ms')
}

async function served(outDir, make) {
  await make(outDir)
  return preview({ logLevel: 'error', build: { outDir }, preview: { port: 0 } })
}

async function slowDown(page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: timesSlower })
}

function addressOf(server) {
  return server.resolvedUrls.local[0]
}

/** A value over its limit fails the bench. */
function print(what, value, unit, limit) {
  const line = `${what.padEnd(52)} ${value.toFixed(value < 10 ? 2 : 0).padStart(6)} ${unit}`
  if (!limit) return console.log(`  ${line}`)
  const holds = value <= limit
  console.log(`${holds ? '✓' : '✗'} ${line.padEnd(67)} (at most ${limit})`)
  if (!holds) process.exitCode = 1
}

function median(values) {
  return values.sort((a, b) => a - b)[values.length >> 1]
}
