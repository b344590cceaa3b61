import { installMissing } from './install.js'

installMissing()
const { chromium } = await import('@playwright/test')
const { build, createServer, preview } = await import('vite')
const { findBrowser } = await import('./browser.js')
const { buildApp } = await import('./build.js')
const { noteReady, timeCipher, timeKeystroke, timeTap } = await import('./bench/measures.js')

process.env.VITE_SERVER = '/server/'
const slowdown = 4
const rounds = 7
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }

const browser = await chromium.launch({ executablePath: findBrowser() })
const app = await served('test-results/bench/app', buildApp)
const empty = await served('test-results/bench/empty', (outDir) =>
  build({
    root: 'scripts/bench',
    configFile: false,
    logLevel: 'warn',
    build: { outDir: `../../${outDir}`, emptyOutDir: true },
  }),
)
// Only now: a development server in the same process would turn the builds into development builds.
const sources = await (await createServer({ logLevel: 'error', server: { port: 0 } })).listen()

await printStart()
await printTap()
await printModules()
await browser.close()
await Promise.all([sources.close(), app.close(), empty.close()])

/** Starts of the built app by somebody who is signed in, each beside one of an empty page. */
async function printStart() {
  const signedIn = await signIn()
  const starts = []
  for (let round = 0; round < rounds; round++) {
    const own = await start(app, '[data-route="pages/index/home"]', signedIn)
    const least = await start(empty, '#app')
    starts.push({ ...own, ratio: own.milliseconds / least.milliseconds })
  }
  const typical = (what) => median(starts.map((one) => one[what]))
  print('Start to a usable home, against an empty page', typical('ratio').toFixed(2), '1.6')
  print('  the same in milliseconds', typical('milliseconds').toFixed(0))
  print('Fetched before home is usable', `${typical('kilobytes').toFixed(0)} KB`, '130 KB')
}

/** What the phone keeps of a family that has used the app before and is signed in. */
async function signIn() {
  const { usePhone } = await sources.ssrLoadModule('/journeys/support/usedPhone.ts')
  const page = await (await browser.newContext(phone)).newPage()
  await usePhone(page)
  await page.goto(app.resolvedUrls.local[0])
  // The app settles in after its first page, and hears the panel from then on.
  await page.waitForLoadState('networkidle')
  const demo = { phone: '13800138000', password: 'family2026' }
  await page.evaluate((detail) => dispatchEvent(new CustomEvent('sandbox:sign-in', { detail })), demo)
  await page.waitForFunction(() => localStorage.getItem('store.familyinfo'))
  const state = await page.context().storageState()
  await page.context().close()
  return state
}

async function start(server, place, storageState) {
  const page = await slowPage({ storageState })
  await page.addInitScript(noteReady, place)
  await page.goto(server.resolvedUrls.local[0])
  const ready = await page.waitForFunction(() => window.ready)
  const result = await ready.jsonValue()
  await page.context().close()
  return result
}

async function printTap() {
  const page = await slowPage()
  await page.goto(`${app.resolvedUrls.local[0]}#/pages/login/loginPwd`)
  const times = []
  for (let round = 0; round < rounds; round++) {
    const time = page.evaluate(timeTap, 'pages/login/find-pwd')
    await page.getByRole('button', { name: '忘记密码' }).click()
    times.push(await time)
    await page.goBack()
  }
  // The first tap had to load the page.
  print('A tap opens a loaded page', `${median(times.slice(1)).toFixed(0)} ms`, '100 ms')
  await page.context().close()
}

async function printModules() {
  const page = await browser.newPage()
  await page.goto(`${sources.resolvedUrls.local[0]}scripts/bench/index.html`)
  print('Enciphering 100,000 characters', `${(await page.evaluate(timeCipher)).toFixed(0)} ms`, '200 ms')
  print(
    'A keystroke, with 1 MB in the store',
    `${(await page.evaluate(timeKeystroke)).toFixed(2)} ms`,
    '2 ms',
  )
}

async function served(outDir, make) {
  await make(outDir)
  return preview({ logLevel: 'error', build: { outDir }, preview: { port: 0 } })
}

async function slowPage(settings) {
  const context = await browser.newContext({ ...phone, ...settings })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  return page
}

function print(what, value, target) {
  console.log(`${what.padEnd(48)} ${value.padStart(8)}${target ? `   (at most ${target})` : ''}`)
}

function median(values) {
  return values.sort((a, b) => a - b)[values.length >> 1]
}
