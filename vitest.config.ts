import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './vite.config.ts'
import './scripts/testTime.js'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      // The widget kit brings styles, which only Vite can load.
      server: { deps: { inline: ['vant'] } },
      env: {
        // In China a time that is read in the phone's own zone looks right.
        TZ: 'America/New_York',
        // Whatever real server the settings name.
        VITE_SERVER: '/server/',
      },
      maxWorkers: '100%',
      // A test may build the app, on a machine that is busy with other things.
      testTimeout: 60_000,
      hookTimeout: 60_000,
      projects: [
        {
          extends: true,
          test: {
            name: 'app',
            include: ['src/**/*.test.ts'],
            environment: 'happy-dom',
            // What never comes is not waited for long. A file whose tests load half the app sets more.
            testTimeout: 10_000,
          },
        },
        {
          extends: true,
          test: { name: 'server and tools', include: ['{sandbox,scripts}/**/*.test.{ts,js}'] },
        },
      ],
    },
  }),
)
