import { spawn } from 'node:child_process'
import { delimiter, resolve } from 'node:path'

const PATH = `${resolve('node_modules/.bin')}${delimiter}${process.env.PATH}`

/**
 * Runs a command line, with the project's own tools at hand; answers whether it succeeded, and all that it said. While
 * it runs, `follow` is told each minute what it has said so far.
 */
export function run(command, env = {}, follow = () => {}) {
  return new Promise((done) => {
    const child = spawn(command, {
      shell: true,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive', ...env, PATH },
    })
    const said = []
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => said.push(text))
    const output = () => Buffer.concat(said).toString().trimEnd()
    const eachMinute = setInterval(() => follow(output()), 60_000)
    child.on('close', (code) => {
      clearInterval(eachMinute)
      done({ ok: code === 0, output: output() })
    })
  })
}
