import { createServer } from 'vite'

/** Loads the stand-in as its server does: files that fail, and operations that are answered twice. */
export async function standInFaults(root = '.') {
  const loader = await createServer({
    root,
    configFile: false,
    logLevel: 'silent',
    server: { middlewareMode: true, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  })
  try {
    return (await loader.ssrLoadModule('/sandbox/server/main.ts')).faults
  } catch (failure) {
    return [`The stand-in does not load: ${failure.message}`]
  } finally {
    await loader.close()
  }
}
