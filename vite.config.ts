import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import icons from 'unplugin-icons/vite'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { sandbox } from './sandbox/server/plugin.ts'
import { kitFont } from './scripts/kitFont.ts'
import { gapsAsMargins } from './scripts/olderBrowsers/gaps.ts'
import { longWords } from './scripts/olderBrowsers/longWords.ts'
import { plainSizes } from './scripts/olderBrowsers/plainSizes.ts'
import { realSettings } from './scripts/realSettings.ts'
import { screenUnits } from './scripts/screenUnits.ts'

const kitStyles = readdirSync('node_modules/vant/es')
  .filter((widget) => existsSync(`node_modules/vant/es/${widget}/style/index.mjs`))
  .map((widget) => `vant/es/${widget}/style/index`)

const port = Number(process.env.PORT) || 5173
/** The stand-in tells its passwords to whoever asks, so other machines reach it only when `LISTEN` says so. */
const listening = { port, host: process.env.LISTEN || 'localhost', strictPort: Boolean(process.env.PORT) }

export default defineConfig({
  // Servers on different ports can run side by side without disturbing each other's prepared packages.
  cacheDir: `node_modules/.vite/${port}`,
  plugins: [
    // Neither our pages nor the kit's widgets use the options API.
    vue({ features: { optionsAPI: false } }),
    icons({ compiler: 'vue3' }),
    components({ dirs: [], resolvers: [VantResolver()], dts: false }),
    sandbox(),
    realSettings(),
    gapsAsMargins(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // Found only when a page is first opened, which would then load twice.
  optimizeDeps: {
    include: ['vant/es', ...kitStyles, 'cropperjs', 'dompurify', 'mediabunny', '@vant/touch-emulator'],
  },
  css: { postcss: { plugins: [screenUnits(), kitFont(), plainSizes(), longWords()] } },
  server: listening,
  preview: listening,
  build: {
    target: ['chrome66', 'ios15'],
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      input: ['index.html', 'static/videos/videoindex.html'],
      // Only the recorder's stand-in has BigInts, which old browsers lack.
      checks: { toleratedTransform: false },
    },
    // The browser's stand-in for the video recorder, which phones never load.
    chunkSizeWarningLimit: 550,
  },
})
