/*
 * Plants tiny projects on disk and checks what wrongImports says about them. A case maps file
 * names to source text; complaints() writes these under a fresh temporary folder and hands back
 * the list that the check returns for it. A refused import must give one complaint that names the
 * importing file, an accepted set of files an empty list.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { wrongImports } from './imports.js'

function complaints(files) {
  const root = mkdtempSync(join(tmpdir(), 'imports-'))
  // Registered before anything is written, so the folder goes away even when a write or the check
  // itself throws.
  onTestFinished(() => rmSync(root, { recursive: true }))
  for (const [name, text] of Object.entries(files)) {
    mkdirSync(dirname(join(root, name)), { recursive: true })
    writeFileSync(join(root, name), text)
  }
  return wrongImports(root)
}

test.each([
  ['up by alias', 'src/core/a.ts', "import { x } from '@/ui/b'"],
  ['up by a relative path', 'src/platform/a.ts', "import type { X } from '../core/events'"],
  [
    'up from a screen, over several lines',
    'src/ui/A.vue',
    "<script>\nimport {\n  x,\n} from '@/app/b'\n</script>",
  ],
  ['lazily into another feature', 'src/features/a/pages.ts', "const b = () => import('../b/Page.vue')"],
  ['past the index of a feature', 'src/app/a.ts', "export { x } from '@/features/b/rules'"],
  [
    'past the index of its neighbour in a group',
    'src/features/g/a/a.ts',
    "import { x } from '@/features/g/b/rules'",
  ],
  ['of another feature’s endpoints', 'src/features/a/a.ts', "import { x } from '../b/endpoints.ts'"],
  [
    'of more than its endpoints by the stand-in',
    'sandbox/b.ts',
    "import { x } from '../src/features/b/rules'",
  ],
  ['the stand-in server from the app', 'src/app/a.ts', "import { x } from '../../sandbox/world'"],
])('refuses an import %s', (_, file, text) => {
  // The list must hold this one complaint and no second one. For the first case it has to contain
  // "src/core/a.ts imports ".
  expect(complaints({ [file]: text })).toEqual([expect.stringContaining(`${file} imports `)])
})

test('accepts what runs down, stays in its feature or comes through an index', () => {
  const text =
    "import { ref } from 'vue'\nimport { b } from '@/features/b'\nimport { c } from './c'\nimport '@/core/x'"
  // Neither ./c nor @/core/x is planted, so an import whose target is missing must not be a
  // complaint here.
  expect(complaints({ 'src/features/a/a.ts': text, 'src/features/b/index.ts': '' })).toEqual([])
})

test('lets the stand-in read the endpoints of a feature, also in a subfolder', () => {
  const text = "import type { endpoints } from '../src/features/b/deep/endpoints'"
  const files = {
    'src/features/b/index.ts': '',
    'src/features/b/deep/endpoints.ts': '',
    'sandbox/b.ts': text,
  }
  expect(complaints(files)).toEqual([])
})

test('finds a circle through a screen and an alias, once, and lets types and lazy pages close one', () => {
  // The one circle is a.ts → B.vue → c.ts → a.ts. The way back from c.ts to d.ts is a type import,
  // and the one from d.ts to e.ts a lazy one, so neither pair may count.
  const files = {
    'src/core/a.ts': "import B from './B.vue'",
    'src/core/B.vue': "<script>\nimport { c } from '@/core/c'\n</script>",
    'src/core/c.ts': "export * from './a'\nimport type { d } from './d'",
    'src/core/d.ts': "import './c'\nexport const e = () => import('./e')",
    'src/core/e.ts': "import './d'",
  }
  // Four names joined by three arrows: three files, with room for the first one again at the end.
  expect(complaints(files)).toEqual([expect.stringMatching(/^Import circle: \S+( → \S+){3}$/)])
})
