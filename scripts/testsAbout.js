import { readdirSync } from 'node:fs'

const allFiles = () =>
  ['src', 'sandbox', 'scripts', 'journeys'].flatMap((folder) =>
    readdirSync(folder, { recursive: true }).map((file) => `${folder}/${file.replaceAll('\\', '/')}`),
  )

/** A group's journeys lie in a folder of its name, or are one file. */
const groupOf = (file) => /^journeys\/([^/.]+)/.exec(file)?.[1]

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
    .map(([, , group]) => group)
    .filter((group) => !named.some((file) => groupOf(file) === group))
  return tests.filter((file) => named.includes(file) || groups.includes(groupOf(file)))
}
