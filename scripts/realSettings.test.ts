/*
 * Checks which settings are reported as missing, and that a real build stops on one. The table
 * hands plain objects to `missingSettings`, most of them the complete set with a single value
 * changed. The last test calls Vite without naming the plugin, so it also proves that the
 * project's own configuration includes it.
 */
import { build } from 'vite'
import { afterEach, expect, it, vi } from 'vitest'
import { standInValues } from '../src/settings'
import { missingSettings } from './realSettings'

const VITE_SERVER = 'https://tamsel.example:'
/**
 * The two settings with a prescribed shape stand below the spread, or 'own' would replace them.
 */
const complete = {
  VITE_SERVER,
  ...Object.fromEntries([...standInValues.keys()].map((name) => [name, 'own'])),
  VITE_CIPHER_KEYS: 'SEVEN-1,SEVEN-2,SEVEN-3',
  VITE_STORE_SECRET: '24-characters-of-our-own',
}

afterEach(() => void vi.unstubAllEnvs())

it.each([
  ['the stand-in', { VITE_SERVER: '/server/' }, []],
  ['a server in capitals', { VITE_SERVER: 'HTTPS://TAMSEL.EXAMPLE:' }, [...standInValues.keys()]],
  ['a real server with all of its own', complete, []],
  ['one left blank', { ...complete, VITE_CHAT_TOKEN: '' }, ['VITE_CHAT_TOKEN']],
  ['one copied from the example', { ...complete, VITE_CHAT_PAGE: '/server/files/chat' }, ['VITE_CHAT_PAGE']],
  [
    'the example in capitals',
    { ...complete, VITE_RESOURCE_SERVER: 'HTTPS://www.tamsel.example/' },
    ['VITE_RESOURCE_SERVER'],
  ],
  ['a key of eight', { ...complete, VITE_CIPHER_KEYS: 'SEVEN-1,SEVEN-2,EIGHT-00' }, ['VITE_CIPHER_KEYS']],
  ['two keys', { ...complete, VITE_CIPHER_KEYS: 'SEVEN-1,SEVEN-2' }, ['VITE_CIPHER_KEYS']],
  ['a secret of 25', { ...complete, VITE_STORE_SECRET: '25-characters-of-our-own!' }, ['VITE_STORE_SECRET']],
  ['24 that take more bytes', { ...complete, VITE_STORE_SECRET: '密'.repeat(24) }, ['VITE_STORE_SECRET']],
])('knows what is missing for %s', (_, env, missing) => {
  expect(missingSettings(env)).toEqual(missing)
})

it('stops the build, and names the setting', async () => {
  // Variables of the process win over those in .env files, so a developer's own .env.local cannot
  // fill the blank.
  for (const [name, value] of Object.entries({ ...complete, VITE_STORE_SECRET: '' })) vi.stubEnv(name, value)
  await expect(build({ logLevel: 'silent', build: { write: false } })).rejects.toThrow(
    'VITE_STORE_SECRET: 24',
  )
})
