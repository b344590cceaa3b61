import { readdirSync } from 'node:fs'
import { featureFinder } from './featureOf.js'

const isTest = (file) => /\.(test|journey)\.[jt]s$/.test(file)

const filesIn = (folder) =>
  readdirSync(folder, { recursive: true }).map((file) => `${folder}/${file.replaceAll('\\', '/')}`)

/**
 * The test files with the word in their path. A journey brings along the unit tests of the features that have files
 * of its name: "booking" has no folder of its own, it lives in `visits`.
 */
export function testsAbout(word) {
  const files = ['src', 'sandbox', 'scripts', 'journeys'].flatMap(filesIn)
  const featureOf = featureFinder(files)
  const named = files.filter((file) => file.toLowerCase().includes(word.toLowerCase()))
  const isJourney = named.some((file) => file.endsWith('.journey.ts'))
  const hasFolder = files.some((file) => featureOf(file)?.endsWith(`/${word}/`))
  const features = isJourney && !hasFolder ? named.map(featureOf).filter(Boolean) : []
  return files.filter((file) => isTest(file) && (named.includes(file) || features.includes(featureOf(file))))
}
