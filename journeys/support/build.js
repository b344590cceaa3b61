import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buildApp } from '../../scripts/build.js'

/** Each run has a build of its own, unless `BUILT_APP` names the folder of one. */
export default async function build() {
  if (process.env.BUILT_APP) return
  const folder = mkdtempSync(join(tmpdir(), 'journeys-'))
  process.env.BUILT_APP = folder
  await buildApp(folder)
  return () => rmSync(folder, { recursive: true })
}
