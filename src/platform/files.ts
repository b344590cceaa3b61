import { Capacitor } from '@capacitor/core'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { onPhone } from './device'
import { fetchBytes, nativeStandstill, type OnDownload } from './download'

const lastPart = (url: string) => url.replace(/[?#].*/, '').replace(/.*\//, '')

/** Escaped letters in a name would be read as other letters when the page asks for the file. */
const cacheName = (url: string) => `${Date.now()}-${lastPart(url).replace(/[^\w.-]/g, '')}`

/** For a file that people look for themselves: Chinese stays Chinese. */
function readableName(url: string) {
  const name = new URLSearchParams(`name=${lastPart(url)}`).get('name') ?? ''
  return `${Date.now()}-${name.replace(/[^\w.\u4e00-\u9fff-]/g, '')}`
}

/** Keeps a file of the network in the phone's temporary storage and gives its address there. */
export async function downloadFile(url: string, onDownload?: OnDownload): Promise<string> {
  if (!onPhone) return URL.createObjectURL(await fetchBytes(url, onDownload))
  const listening = await Filesystem.addListener('progress', (progress) => {
    if (progress.url === url) onDownload?.(progress.bytes, Math.max(0, progress.contentLength))
  })
  try {
    const file = await Filesystem.downloadFile({
      url,
      path: cacheName(url),
      directory: Directory.Cache,
      progress: !!onDownload,
      ...nativeStandstill,
    })
    if (!file.path) throw new Error('下载失败')
    return Capacitor.convertFileSrc(file.path)
  } finally {
    await listening.remove()
  }
}

/** Native parts of the app read files, not the addresses under which the page shows them. */
export const filePath = (address: string) => decodeURI(address).replace(/^.*\/_capacitor_file_/, '')

/** Where a native part of the app may write a file of its own documents. A browser has no such folder. */
export async function documentPath(name: string) {
  if (!onPhone) return name
  const { uri } = await Filesystem.getUri({ path: name, directory: Directory.Data })
  return decodeURI(uri).replace('file://', '')
}

/** Keeps for good what was downloaded from `url`, and tells where it lies, as the phone's file manager would. */
export async function saveFile(downloaded: string, url: string) {
  const name = readableName(url)
  if (!onPhone) {
    saveAs(downloaded, name)
    return `下载/${name}`
  }
  const { uri } = await Filesystem.copy({
    from: filePath(downloaded),
    to: name,
    toDirectory: Directory.External,
  })
  return decodeURI(uri).replace(/^.*?(?=\/Android\/data\/|\/Documents\/)/, '内部存储')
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
}

const asDataUrl = (bytes: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(bytes)
  })
