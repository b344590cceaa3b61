import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from '@playwright/test'
import { run } from './run.js'
import { installPackage } from './systemPackage.js'

/** It has no window to draw, and so takes half the others' time. */
const quickest = 'chromium-headless-shell'
const others = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The setting `CHROMIUM`, or a browser on the PATH; without either, Playwright takes its own. */
export function findBrowser(names = [quickest, ...others]) {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const onPath = names.flatMap((name) => folders.map((folder) => join(folder, name)))
  return [process.env.CHROMIUM, ...onPath].find((path) => path && existsSync(path))
}

const hasBrowser = () => Boolean(findBrowser()) || existsSync(chromium.executablePath())

/** Finds a browser or installs one, with letters for the app's Chinese texts; answers as `run` does. */
export async function prepareBrowser() {
  const tries = []
  if (process.platform === 'linux' && !findBrowser([quickest])) tries.push(await installPackage(quickest))
  const ways = [() => run('playwright install chromium'), () => installPackage('chromium')]
  for (const install of ways) if (!hasBrowser()) tries.push(await install())
  if (process.platform === 'linux' && !(await run('fc-list :lang=zh | grep .')).ok) {
    tries.push(await installPackage('fonts-noto-cjk'))
  }
  const advice = 'No browser was found or could be installed. Install Chromium, or set CHROMIUM to its path.'
  return { ok: hasBrowser(), output: [...tries.map(({ output }) => output), advice].join('\n') }
}
