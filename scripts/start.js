/*
 * Starts the app for local use, from its sources or, with `--built`, as a preview of a fresh
 * build, and prints its addresses. A port named in PORT is tried first, so that a taken one ends
 * the script before anything is installed or built.
 */
import { connect } from 'node:net'
import { installMissing } from './install.js'

const { PORT, LISTEN } = process.env
if (Number(PORT) && (await isTaken(Number(PORT), LISTEN || 'localhost'))) {
  console.error(`Port ${PORT} is taken. Stop what runs there, or name another one in PORT.`)
  process.exit(1)
}

// Has to come before `sources` and `builtApp`, which import Vite only when called, as it may not
// be installed yet.
installMissing()
const server = process.argv.includes('--built') ? await builtApp() : await sources()
const { local, network } = server.resolvedUrls
console.log(
  `Tamsel is ready at ${[...local, ...network].join(' and ')} – sign in with 13800138000, password family2026`,
)

/** By knocking: "localhost" has two addresses, and binding the free one would leave the browser with the other. */
function isTaken(port, host) {
  return new Promise((answer) => {
    const socket = connect({ port, host }, () => {
      socket.destroy()
      answer(true)
    })
    socket.on('error', () => answer(false))
  })
}

async function sources() {
  const { createServer } = await import('vite')
  return (await createServer({ logLevel: 'warn' })).listen()
}

async function builtApp() {
  const { buildApp } = await import('./build.js')
  const { preview } = await import('vite')
  await buildApp()
  return preview({ logLevel: 'warn' })
}
