import type { OwnEndpoints } from '../../src/core/server/types'
import { addEndpoints, byAddress } from './addresses'
import type { Operations } from './operations'

type Sources = Record<string, () => Promise<{ default?: Operations; endpoints: OwnEndpoints }>>

const endpointFiles = import.meta.glob('/src/features/**/endpoints.ts') as Sources
const worldFiles = import.meta.glob(['/sandbox/world/**/*.ts', '!**/*.test.ts']) as Sources
const featureFiles = import.meta.glob([
  '/sandbox/**/*.ts',
  '!/sandbox/{server,panel,world}/**',
  '!**/*.test.ts',
]) as Sources

const unloaded: string[] = []

/** One after the other and by name, so that what they register has one order. A mistake costs its own file alone. */
async function load(
  sources: Sources,
  take: (loaded: Awaited<ReturnType<Sources[string]>>, file: string) => void,
) {
  for (const path of Object.keys(sources).sort()) {
    const file = path.slice(1)
    try {
      take(await sources[path]!(), file)
    } catch (failure) {
      unloaded.push(`${file} does not load: ${(failure as Error).message}`)
    }
  }
}

const tables: Record<string, Operations | undefined> = {}
await load(endpointFiles, ({ endpoints }) => addEndpoints(endpoints))
// The world comes first: every feature can count on its units and on the demo family.
for (const sources of [worldFiles, featureFiles]) {
  await load(sources, (loaded, file) => {
    tables[file] = loaded.default
  })
}
const found = byAddress(tables)

export const { handlers } = found
/** What is wrong with the stand-in's files. The server says it and goes on; `npm run check` fails. */
export const faults = [...unloaded, ...found.faults]
