import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

export const kilobytesBeforeHome = 130

/** A build's page with all files that it names, as they travel. Unlike a time, this is the same on every machine. */
export function weighStart(folder) {
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  const named = [...page.matchAll(/ (?:src|href)="([^"]+)"/g)].map(([, file]) => file)
  const sizes = ['index.html', ...named].map((file) => gzipSync(readFileSync(join(folder, file))).length)
  const kilobytes = sizes.reduce((sum, size) => sum + size) / 1024
  return {
    ok: kilobytes <= kilobytesBeforeHome,
    output: `${kilobytes.toFixed(1)} KB come before home, and at most ${kilobytesBeforeHome} may`,
  }
}
