import { existsSync, readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'

const sources = ['src', 'public', 'sandbox', 'scripts', 'index.html', 'vite.config.ts', 'package-lock.json']

export const buildApp = (folder = 'dist') =>
  build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })

/** Builds the app unless nothing has changed since it was built last. */
export async function freshApp() {
  const built = changedAt('dist/index.html')
  const settings = readdirSync('.').filter((name) => name.startsWith('.env'))
  if ([...sources, ...settings].some((path) => changedAt(path) > built)) await buildApp()
}

function changedAt(path) {
  if (!existsSync(path)) return 0
  const own = statSync(path)
  if (!own.isDirectory()) return own.mtimeMs
  return Math.max(own.mtimeMs, ...readdirSync(path).map((name) => changedAt(join(path, name))))
}
