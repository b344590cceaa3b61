// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { device } from './device'
import { documentPath, downloadFile, removeLeftFiles, saveFile } from './files'

interface Place {
  path: string
  directory: string
}

/** Answers as the file functions of both systems do. */
const phone = vi.hoisted(() => {
  const files = new Set<string>()
  const folders = new Set<string>()
  const roots: Record<string, string> = {
    CACHE: '/data/app/cache',
    LIBRARY_NO_CLOUD: '/data/app/files',
    EXTERNAL: '/storage/emulated/0/Android/data/app/files',
    DOCUMENTS: '/storage/emulated/0/Documents',
  }
  const uriOf = ({ path, directory }: Place) => `file://${encodeURI(`${roots[directory]}/${path}`)}`
  const folderOf = (uri: string) => uri.slice(0, uri.lastIndexOf('/'))
  const insist = (holds: boolean, failure: string) => {
    if (!holds) throw new Error(failure)
  }
  const Filesystem = {
    addListener: async () => ({ remove() {} }),
    async mkdir(place: Place) {
      insist(!folders.has(uriOf(place)), 'already exists')
      folders.add(uriOf(place))
    },
    async rmdir(place: Place) {
      insist(folders.delete(uriOf(place)), 'does not exist')
      for (const file of files) if (folderOf(file) === uriOf(place)) files.delete(file)
    },
    async downloadFile(place: Place) {
      insist(folders.has(folderOf(uriOf(place))), 'no such folder')
      files.add(uriOf(place))
      return { path: uriOf(place).replace(device.platform === 'ios' ? '' : 'file://', '') }
    },
    async copy({ from, to, toDirectory }: { from: string; to: string; toDirectory: string }) {
      const uri = uriOf({ path: to, directory: toDirectory })
      const isAllowed = toDirectory !== 'DOCUMENTS' || Number.parseInt(device.osVersion, 10) > 10
      insist(isAllowed, 'missing permission')
      insist(files.has(from), 'invalid path')
      insist(!to.includes('/') || folders.has(folderOf(uri)), 'no such folder')
      files.add(uri)
      return { uri }
    },
    async deleteFile({ path }: { path: string }) {
      insist(files.delete(path), 'does not exist')
    },
    getUri: async (place: Place) => ({ uri: uriOf(place) }),
  }
  return { files, folders, Filesystem }
})

vi.mock('@capacitor/filesystem', async (original) => ({
  ...(await original<object>()),
  Filesystem: phone.Filesystem,
}))
vi.mock('@capacitor/app', () => ({ App: { getInfo: async () => ({ name: '家属平台' }) } }))
vi.mock('./device', () => ({ onPhone: true, device: {} }))

beforeEach(() => {
  phone.files.clear()
  phone.folders.clear()
})

it.each([
  ['android', '8.1.0', '内部存储/Android/data/app/files/家属平台/'],
  ['android', '13', '内部存储/Documents/家属平台/'],
  ['ios', '18.1', '已存到“文件”App：我的 iPhone/家属平台/'],
] as const)(
  'an attachment lies where people are told, and nothing else stays: %s %s',
  async (platform, osVersion, place) => {
    Object.assign(device, { platform, osVersion })
    const address = `https://host/${encodeURIComponent('探视须知')}.pdf?at=1`
    for (const _ of ['first', 'again']) {
      phone.files.clear()
      const told = await saveFile(await downloadFile(address), address)
      const names = [...phone.files].map((file) => decodeURI(file).replace(/.*\//, ''))
      expect(names).toEqual([expect.stringMatching(/^\d+-探视须知\.pdf$/)])
      expect(told).toBe(place + names[0])
    }
  },
)

it('the next start finds no package, no recording and no photo of this one', async () => {
  Object.assign(device, { platform: 'android' })
  const photos = { path: 'Pictures', directory: 'EXTERNAL' }
  await phone.Filesystem.mkdir(photos)
  phone.files.add(`${(await phone.Filesystem.getUri(photos)).uri}/JPEG_1.jpg`)
  await downloadFile('https://host/app.apk')
  phone.files.add(`file://${await documentPath('cut.mp4')}`)
  expect(phone.files.size).toBe(3)
  await removeLeftFiles()
  expect([...phone.files]).toEqual([])
})
