import { defineConfig } from '@playwright/test'
import { findBrowser } from './scripts/browser.js'
import './scripts/testTime.js'

const inCI = Boolean(process.env.CI)

/** The journeys use the built app with its stand-in server, whatever real server the settings name. */
process.env.VITE_SERVER = '/server/'
/** Families live abroad, too, and in China a time that is read in the phone's own zone looks right. */
process.env.TZ = 'America/New_York'

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.journey.ts',
  globalSetup: './journeys/support/build.js',
  outputDir: 'test-results/journeys',
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  fullyParallel: true,
  workers: '100%',
  forbidOnly: inCI,
  // Only a journey that fails waits this long; a busy machine is ten times slower than an idle one.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  globalTimeout: inCI ? 60 * 60_000 : 0,
  use: {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: process.env.TZ,
    // A tap may copy and paste; not every build of the browser allows it by itself.
    permissions: ['clipboard-read', 'clipboard-write'],
    actionTimeout: 20_000,
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser(), slowMo: Number(process.env.SLOW ?? 0) },
  },
})
