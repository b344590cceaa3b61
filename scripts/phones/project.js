import { readFileSync, writeFileSync } from 'node:fs'

const readJson = (name) => JSON.parse(readFileSync(new URL(name, import.meta.url), 'utf8'))

export const { version } = readJson('../../package.json')
export const { abilities, otherApps, urlSchemes, privacy } = readJson('../phones.json')

/** The stores take only a higher one than before, and a whole one: 1.2.3 is build 1002003. */
export const buildNumber = (version) =>
  version.split('.', 3).reduce((number, part) => number * 1000 + Number.parseInt(part, 10), 0)

/** Replaces what came with the project. Each pattern must fit again after its own change. */
export function change(file, changes) {
  let text = readFileSync(file, 'utf8')
  for (const [pattern, replacement] of changes) {
    if (text.search(pattern) < 0) throw new Error(`${file} has no ${pattern}`)
    text = text.replace(pattern, replacement)
  }
  writeFileSync(file, text)
}
