/*
 * Compares the VITE_ names that occur in the settings source with those in .env.example, and
 * returns a message for each name that just one of them has.
 */
import { readFileSync } from 'node:fs'

/**
 * Takes names from the plain text, comments included. Without any name match() gives null, which
 * makes an empty set.
 */
const namesIn = (file) => new Set(readFileSync(file, 'utf8').match(/\bVITE_\w+/g))

/** `.env.example` names every setting there is, and no other. */
export function unlistedSettings() {
  const known = namesIn('src/settings.ts')
  const listed = namesIn('.env.example')
  return [
    ...[...known].filter((name) => !listed.has(name)).map((name) => `.env.example does not list ${name}`),
    ...[...listed].filter((name) => !known.has(name)).map((name) => `src/settings.ts does not know ${name}`),
  ]
}
