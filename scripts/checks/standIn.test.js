import { cpSync, mkdirSync, mkdtempSync, realpathSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { createServer } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import { sandbox } from '../../sandbox/server/plugin.ts'
import { standInFaults } from './standIn.js'

vi.setConfig({ testTimeout: 60_000 })

/** A copy of the project, in which files can be planted. */
function project() {
  // Links on the way are resolved, such as the one to the temporary folder on macOS, so that paths
  // built from root are real ones.
  const root = realpathSync(mkdtempSync(join(tmpdir(), 'stand-in-')))
  // The folders are relative to the working directory: the tests have to run from the top of the
  // project.
  for (const folder of ['sandbox', 'src']) cpSync(folder, join(root, folder), { recursive: true })
  symlinkSync(resolve('node_modules'), join(root, 'node_modules'))
  // The world hangs on globalThis and would outlive the test; without the delete the next one
  // would find its accounts and agreements.
  onTestFinished(() => {
    rmSync(root, { recursive: true })
    delete globalThis.sandboxWorld
  })
  function plant(name, text) {
    mkdirSync(dirname(join(root, name)), { recursive: true })
    writeFileSync(join(root, name), text)
  }
  return { root, plant }
}

const demo = (id, phone) =>
  `import { demoAccount } from '../world/people'\ndemoAccount({ id: '${id}', phone: '${phone}' })\n`
const text = (number, words) =>
  `import { addAgreements } from '../world/agreements'\naddAgreements({ ${number}: '${words}' })\n`

test('names every file that does not load, and everything that is answered or registered twice', async () => {
  const { root, plant } = project()
  // File name to its source and the words its fault must contain.
  const mistakes = {
    'sandbox/zz/broken.ts': ['export default {', 'does not load'],
    'sandbox/zz/deep/sameKey.ts': ['export default { getTips() {} }', 'same address as getTips'],
    'sandbox/zz/otherKey.ts': ['export default { reqSelect() {} }', 'same address as getTips'],
    'sandbox/zz/noKey.ts': ['export default { nowhere() {} }', 'the key of no endpoint'],
    'sandbox/zz/phone.ts': [demo('other', '13800138000'), '13800138000" is registered twice'],
    'sandbox/zz/id.ts': [demo('family-1', '13900000000'), '"family-1" is registered twice'],
    'sandbox/zz/text.ts': [text(1, '又'), '"1" is registered twice'],
    'src/features/zz/endpoints.ts': [
      "export const endpoints = { getTips: 'a' }",
      '"getTips" is registered twice',
    ],
  }
  for (const [file, [source]] of Object.entries(mistakes)) plant(file, source)
  // Throws if it is loaded, which would add a fault and break the count below.
  plant('sandbox/zz/skipped.test.ts', 'throw 1')

  const faults = await standInFaults(root)
  for (const [file, [, words]] of Object.entries(mistakes)) {
    expect(faults.find((fault) => fault.includes(file))).toContain(words)
  }
  // Eight mistakes, eight faults: the copied project must bring none of its own.
  expect(faults).toHaveLength(Object.keys(mistakes).length)
})

test('what a feature brings follows its edits while the server runs, and is there once, also after a reset', async () => {
  const { root, plant } = project()
  const file = 'sandbox/zz/demo.ts'
  plant('src/features/zz/endpoints.ts', "export const endpoints = { greet: { url: 'greet', port: '8943/' } }")
  plant('sandbox/zz.ts', 'export default { greet: () => ({ status: 1 }) }')
  plant(file, demo('new', '13900000000') + text(9000, '旧'))
  const server = await createServer({
    root,
    configFile: false,
    logLevel: 'silent',
    plugins: [sandbox()],
    server: { port: 0, watch: null },
    optimizeDeps: { noDiscovery: true },
  })
  await server.listen()
  onTestFinished(() => server.close())
  const ask = (path, method) => fetch(`${server.resolvedUrls.local[0]}server/${path}`, { method })
  const read = async (path) => (await ask(path)).json()
  // Gives undefined when the answer has no result, which edit() waits for once the agreement is
  // gone.
  const words = async () =>
    (await read('8543/api/tms/protocol/list?protocolType=9000')).result?.[0].protocolContent
  const phones = async () =>
    (await read('panel/world/accounts')).map(({ phone }) => phone).filter((phone) => phone.startsWith('139'))
  // The server runs with watch: null, so the change event is sent by hand after the file is
  // written. Reloading takes a while, hence the polling until the agreement reads as `shown`.
  async function edit(source, shown) {
    plant(file, source)
    server.watcher.emit('change', join(root, file))
    await expect.poll(words, { timeout: 20_000 }).toBe(shown)
  }

  // The refusal is meant for greet alone: reading the agreement in between must not use it up. The
  // first greet then gets 503, the second 200.
  await ask('panel/weather?next=refusing&only=greet', 'POST')
  expect(await words()).toBe('<p>旧</p>')
  expect([(await ask('8943/greet')).status, (await ask('8943/greet')).status]).toEqual([503, 200])

  await edit(demo('new', '13900000000') + text(9000, '新'), '<p>新</p>')
  expect(await phones()).toEqual(['13900000000'])
  await edit(demo('newer', '13900000001'), undefined)
  // An edit adds the new account but leaves the earlier one in the world; just the reset below
  // drops what the file no longer registers.
  expect(await phones()).toEqual(['13900000000', '13900000001'])
  await ask('panel/reset', 'POST')
  expect(await phones()).toEqual(['13900000001'])
})
