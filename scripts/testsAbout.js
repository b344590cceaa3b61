import { readdirSync } from 'node:fs'

const allFiles = () =>
  ['src', 'sandbox', 'scripts', 'journeys'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((file) => `${folder}/${file.replaceAll('\\', '/')}`),
  )

/**
 * The tests with the word in their path. A feature's folder may have that name while no journey of its group has: then
 * all of the group's come along, as those of `journeys/community` do for `likes`.
 */
export function testsAbout(word, files = allFiles()) {
  const sought = word.toLowerCase()
  const tests = files.filter((file) => /\.(test|journey)\.[jt]s$/.test(file))
  const named = tests.filter((file) => file.toLowerCase().includes(sought))
  const groups = files
    .map((file) => file.split('/'))
    .filter(([, top, , feature]) => top === 'features' && feature?.toLowerCase() === sought)
    .map(([, , group]) => `journeys/${group}/`)
    .filter((group) => !named.some((file) => file.startsWith(group)))
  return tests.filter((file) => named.includes(file) || groups.some((group) => file.startsWith(group)))
}
