import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path/posix'
import { featureFinder } from './featureOf.js'

/** From the top down; nothing imports from a layer above its own. */
const layers = ['journeys', 'sandbox', 'main', 'app', 'features', 'ui', 'core', 'platform', 'settings']
const layerOf = (file) => layers.indexOf(file.replace(/^src\//, '').split(/[/.]/)[0])

const statement = /^(?:import|export)( type)?\b(?:[\w$*{},\s]+\bfrom)?\s*['"]([^'"]+)['"]/gm
const lazy = /\bimport\(\s*['"]([^'"]+)['"]/g

/**
 * Imports that run up the layers, reach into a feature past its `index.ts`, or close a circle. The linter cannot tell: it
 * follows neither `@/` nor `.vue`.
 */
export function wrongImports(root = '.') {
  const files = new Map(sourcesIn(root).map((file) => [file, readFileSync(join(root, file), 'utf8')]))
  const find = (file, from) => target(files, file, from)
  const featureOf = featureFinder([...files.keys()])
  const needed = new Map()
  const complaints = []
  for (const [file, text] of files) {
    const statements = [...text.matchAll(statement)]
    const all = [...statements.map(([, , from]) => from), ...[...text.matchAll(lazy)].map(([, from]) => from)]
    for (const to of new Set(all.map((from) => find(file, from)))) {
      if (to) complaints.push(...complaintsAbout(file, to, featureOf))
    }
    const values = statements.filter(([, type]) => !type).map(([, , from]) => find(file, from))
    needed.set(file, new Set(values.filter((to) => files.has(to))))
  }
  return [...complaints, ...circles(needed)]
}

function sourcesIn(root) {
  const folders = ['src', 'sandbox', 'journeys'].filter((folder) => existsSync(join(root, folder)))
  return folders
    .flatMap((folder) =>
      readdirSync(join(root, folder), { recursive: true }).map((name) => join(folder, name)),
    )
    .filter((name) => /\.(ts|vue)$/.test(name))
}

/** The project's file behind an import; undefined for a package. */
function target(files, file, from) {
  const path = from.startsWith('@/') ? join('src', from.slice(2)) : join(file, '..', from)
  if (!/^(@\/|\.)/.test(from)) return undefined
  return [path, `${path}.ts`, `${path}/index.ts`].find((candidate) => files.has(candidate)) ?? path
}

function complaintsAbout(file, to, featureOf) {
  if (layerOf(to) >= 0 && layerOf(to) < layerOf(file))
    return [`${file} imports ${to}, from a layer above its own`]
  const feature = featureOf(to)
  if (!feature || feature === featureOf(file) || to === `${feature}index.ts`) return []
  if (file.startsWith('sandbox/') && to.endsWith('/endpoints.ts')) return []
  return [`${file} imports ${to}, which ${feature}index.ts does not offer`]
}

/** Each file that needs itself in the end, by the shortest way round. */
function circles(needed) {
  const found = new Map()
  for (const start of needed.keys()) {
    const ways = [[start]]
    const seen = new Set()
    for (const way of ways) {
      for (const next of needed.get(way[way.length - 1])) {
        if (next === start) found.set([...way].sort().join(), `Import circle: ${[...way, start].join(' → ')}`)
        else if (!seen.has(next)) ways.push([...way, next])
        seen.add(next)
      }
    }
  }
  return [...found.values()]
}
