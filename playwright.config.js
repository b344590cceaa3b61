import { defineConfig } from '@playwright/test'
import { findBrowser } from './scripts/browser.js'

const inCI = Boolean(process.env.CI)

/** The journeys use the built app with its stand-in server, whatever real server the settings name. */
process.env.VITE_SERVER = '/server/'

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.journey.ts',
  globalSetup: './journeys/support/build.js',
  outputDir: 'test-results/journeys',
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  fullyParallel: true,
  forbidOnly: inCI,
  retries: inCI ? 1 : 0,
  expect: { timeout: 10_000 },
  globalTimeout: inCI ? 15 * 60_000 : 0,
  use: {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    // A tap may copy and paste; not every build of the browser allows it by itself.
    permissions: ['clipboard-read', 'clipboard-write'],
    actionTimeout: 10_000,
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
})
