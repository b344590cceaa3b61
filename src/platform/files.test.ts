// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { device } from './device'
import {
  documentPath,
  downloadFile,
  removeFile,
  removeLeftFiles,
  saveFile,
  saveImageToPhotosAlbum,
} from './files'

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
  const insist = (holds: unknown, failure: string) => {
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
    async writeFile(place: Place) {
      files.add(uriOf(place))
      return { uri: uriOf(place) }
    },
    async deleteFile({ path, directory }: Place) {
      insist(directory || !path.includes('/storage/'), 'missing permission')
      insist(files.delete(directory ? uriOf({ path, directory }) : path), 'does not exist')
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
const savePhoto = vi.hoisted(() => vi.fn())
const storage = '/storage/emulated/0'
vi.mock('@capacitor-community/media', () => ({
  Media: {
    savePhoto,
    createAlbum: async () => {},
    getAlbumsPath: async () => ({ path: `${storage}/Android/media/app` }),
  },
}))
vi.mock('./base64', () => ({ asBase64: async () => 'bytes' }))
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

/** As Android's camera has written it. */
const photo = 'file:///storage/emulated/0/Android/data/app/files/Pictures/JPEG_1.jpg'

it('the next start finds no package, no recording and no photo of this one', async () => {
  device.platform = 'android'
  await downloadFile('https://host/app.apk')
  phone.files.add(`file://${await documentPath('cut.mp4')}`)
  phone.folders.add(photo.replace(/\/[^/]+$/, ''))
  phone.files.add(photo)
  expect(phone.files.size).toBe(3)
  await removeLeftFiles()
  expect([...phone.files]).toEqual([])
})

it.each([
  ['10', 'open', 'Android/media/app/Tamsel'],
  ['11', 'open', 'Pictures'],
  ['11', 'closed', 'Android/media/app/Tamsel'],
])(
  'the album takes a picture whatever its server calls it, and no copy stays: Android %s, shared folder %s',
  async (osVersion, shared, folder) => {
    Object.assign(device, { platform: 'android', osVersion })
    const saved: string[] = []
    savePhoto.mockImplementation(async ({ path, albumIdentifier }) => {
      expect([...phone.files]).toEqual([path])
      expect(path).toMatch(/\.png$/)
      if (shared === 'closed' && albumIdentifier.endsWith('/Pictures')) throw new Error('no such album')
      saved.push(albumIdentifier)
    })
    await saveImageToPhotosAlbum(new Blob(['.PNG'], { type: 'application/octet-stream' }))
    expect(saved).toEqual([`${storage}/${folder}`])
    expect([...phone.files]).toEqual([])
  },
)

it('what the camera has written on the shared storage goes without a question', () => {
  phone.files.add(photo)
  removeFile(photo)
  expect([...phone.files]).toEqual([])
})
