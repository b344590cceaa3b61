import { existsSync, readdirSync, readFileSync } from 'node:fs'

const quoted = (file) => [...readFileSync(file, 'utf8').matchAll(/'([\w/-]+)'/g)].map(([, text]) => text)

/** How much of the route table can be opened. */
export function countPages() {
  const routes = new Set(quoted('src/core/pages/routes.ts').filter((text) => text.includes('/')))
  const files = readdirSync('src/features').map((name) => `src/features/${name}/pages.ts`)
  const attached = new Set(files.filter(existsSync).flatMap(quoted))
  return `${[...attached].filter((route) => routes.has(route)).length} of ${routes.size} routes have pages`
}
