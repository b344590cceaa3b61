import type { Plugin } from 'vite'
import { standInValues } from '../src/settings.ts'

/** A copy of `.env.example` sets every value to the stand-in's, which is as good as none. */
export function missingSettings(env: Record<string, string | undefined>) {
  if (!/^https?:/.test(env.VITE_SERVER ?? '')) return []
  return [...standInValues].filter(([name, value]) => !env[name] || env[name] === value).map(([name]) => name)
}

/** Stops a build for a real server that would take along what only fits the stand-in. */
export const realSettings = (): Plugin => ({
  name: 'real-settings',
  apply: 'build',
  configResolved({ env }) {
    const missing = missingSettings(env)
    if (!missing.length) return
    const text = `A real server needs values of its own for these settings, in .env.local:\n  ${missing.join('\n  ')}`
    // No stack: the fault is not in the code.
    throw Object.assign(new Error(text), { stack: text })
  },
})
