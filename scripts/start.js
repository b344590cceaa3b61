import { installMissing } from './install.js'

installMissing()
const server = process.argv.includes('--built') ? await builtApp() : await sources()
console.log(
  `Tamsel is ready at ${server.resolvedUrls.local[0]} – sign in with 13800138000, password family2026`,
)

async function sources() {
  const { createServer } = await import('vite')
  return (await createServer({ logLevel: 'warn' })).listen()
}

async function builtApp() {
  const { freshApp } = await import('./build.js')
  const { preview } = await import('vite')
  await freshApp()
  return preview({ logLevel: 'warn' })
}
