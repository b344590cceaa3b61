import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      // The widget kit brings styles, which only Vite can load.
      server: { deps: { inline: ['vant'] } },
      env: { TZ: 'Asia/Shanghai' },
      projects: [
        { extends: true, test: { name: 'app', include: ['src/**/*.test.ts'], environment: 'happy-dom' } },
        {
          extends: true,
          test: { name: 'server and tools', include: ['{sandbox,scripts}/**/*.test.{ts,js}'] },
        },
      ],
    },
  }),
)
