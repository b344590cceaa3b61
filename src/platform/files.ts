import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { device, onPhone } from './device'
import { fetchBytes, nativeDownload, type OnDownload } from './download'

const lastPart = (url: string) => url.replace(/[?#].*/, '').replace(/.*\//, '')

/** For a file that people look for themselves: Chinese stays Chinese. */
function readableName(url: string) {
  const name = new URLSearchParams(`name=${lastPart(url)}`).get('name') ?? ''
  return `${Date.now()}-${name.replace(/[^\w.\u4e00-\u9fff-]/g, '')}`
}

/** One that is there already is refused, which is no failure; without any the next step fails. */
const makeFolder = (path: string, directory: Directory) =>
  Filesystem.mkdir({ path, directory, recursive: true }).catch(() => {})

/** For what serves only for a while. */
const passing = 'passing'

/** An installed package, and whatever else an earlier run could not remove any more. */
export async function removeLeftFiles() {
  if (!onPhone) return
  const left = [Directory.Cache, Directory.LibraryNoCloud].map((directory) => ({ path: passing, directory }))
  // Every photo that people have taken, of identity cards, too: the camera's plug-in removes none.
  if (device.platform === 'android') left.push({ path: 'Pictures', directory: Directory.External })
  for (const folder of left) await Filesystem.rmdir({ ...folder, recursive: true }).catch(() => {})
}

/** As the phone's file functions want it. */
const fileAddress = (path: string) => (path.startsWith('/') ? `file://${encodeURI(path)}` : path)

/** Frees the space of a file that has served, wherever a native part of the app has written it. */
export function removeFile(path: string) {
  if (onPhone) void Filesystem.deleteFile({ path: fileAddress(path) }).catch(() => {})
  else URL.revokeObjectURL(path)
}

/** Brings a file of the network to the phone, whatever its size, and gives its address. `removeFile` ends its stay. */
export async function downloadFile(url: string, onDownload?: OnDownload): Promise<string> {
  if (!onPhone) return URL.createObjectURL(await fetchBytes(url, onDownload))
  await makeFolder(passing, Directory.Cache)
  const request = nativeDownload(url)
  const listening = await Filesystem.addListener('progress', (progress) => {
    if (progress.url === request.url) onDownload?.(progress.bytes, Math.max(0, progress.contentLength))
  })
  try {
    const file = await Filesystem.downloadFile({
      ...request,
      path: `${passing}/${Date.now()}-${lastPart(url).replace(/[^\w.-]/g, '')}`,
      directory: Directory.Cache,
      progress: !!onDownload,
    })
    if (!file.path) throw new Error('下载失败')
    return fileAddress(file.path)
  } finally {
    await listening.remove()
  }
}

/** Native parts of the app read files, not the addresses under which the page shows them. */
export const filePath = (address: string) => decodeURI(address).replace(/^.*\/_capacitor_file_/, '')

/** Where a native part of the app may write a file that nobody else sees. A browser has no such folder. */
export async function documentPath(name: string) {
  if (!onPhone) return name
  await makeFolder(passing, Directory.LibraryNoCloud)
  const { uri } = await Filesystem.getUri({ path: `${passing}/${name}`, directory: Directory.LibraryNoCloud })
  return decodeURI(uri).replace('file://', '')
}

/** Keeps for good what was downloaded from `url`, and tells where people find it. */
export async function saveFile(downloaded: string, url: string) {
  const name = readableName(url)
  if (onPhone) return copyForPeople(downloaded, name).finally(() => removeFile(downloaded))
  saveAs(downloaded, name)
  return `下载/${name}`
}

async function copyForPeople(from: string, name: string) {
  const { name: app } = await App.getInfo()
  if (device.platform === 'ios') {
    await Filesystem.copy({ from, to: name, toDirectory: Directory.Documents })
    return `已存到“文件”App：我的 iPhone/${app}/${name}`
  }
  // From Android 11 on nobody sees an app's own folder, and before that the shared one takes a permission.
  const toDirectory = Number.parseInt(device.osVersion, 10) < 11 ? Directory.External : Directory.Documents
  await makeFolder(app, toDirectory)
  const { uri } = await Filesystem.copy({ from, to: `${app}/${name}`, toDirectory })
  return decodeURI(uri).replace(/^.*?(?=\/(Android\/data|Documents)\/)/, '内部存储')
}

const albumName = 'Tamsel'

/** Ends when the phone's album has the picture. */
export async function saveImageToPhotosAlbum(bytes: Blob) {
  const extension = bytes.type === 'image/png' ? 'png' : 'jpg'
  if (!onPhone) return saveAs(URL.createObjectURL(bytes), `${albumName}-${Date.now()}.${extension}`)
  const albumIdentifier = Capacitor.getPlatform() === 'android' ? await ownAlbum() : undefined
  await Media.savePhoto({ path: await asDataUrl(bytes), albumIdentifier })
}

async function ownAlbum() {
  // It fails when there is one already.
  await Media.createAlbum({ name: albumName }).catch(() => {})
  return `${(await Media.getAlbumsPath()).path}/${albumName}`
}

function saveAs(address: string, name: string) {
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
  URL.revokeObjectURL(address)
}

const asDataUrl = (bytes: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(bytes)
  })
