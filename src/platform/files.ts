import { App } from '@capacitor/app'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { Media } from '@capacitor-community/media'
import { asBase64 } from './base64'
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
  const folders = [Directory.Cache, Directory.LibraryNoCloud].map((directory) => ({
    path: passing,
    directory,
  }))
  // Android's camera writes there, and a phone short of memory ends the app behind it.
  if (device.platform === 'android') folders.push({ path: 'Pictures', directory: Directory.External })
  for (const folder of folders) await Filesystem.rmdir({ ...folder, recursive: true }).catch(() => {})
}

/** As the phone's file functions want it. */
const fileAddress = (path: string) => (path.startsWith('/') ? `file://${encodeURI(path)}` : path)

/** Frees the space of a file that has served, wherever a native part of the app has written it. */
export function removeFile(path: string) {
  if (!onPhone) return URL.revokeObjectURL(path)
  const address = fileAddress(path)
  const [, own] = /\/Android\/data\/[^/]+\/files\/(.+)/.exec(address) ?? []
  // Named by its whole address, Android may first ask people for leave to see all their files.
  const place = own ? { path: decodeURI(own), directory: Directory.External } : { path: address }
  void Filesystem.deleteFile(place).catch(() => {})
}

/** Lets a native part of the app read a picture as a file, which lasts until it has done so. */
export async function lendPicture<Answer>(picture: Blob, read: (address: string) => Promise<Answer>) {
  const path = `${passing}/${Date.now()}.${await endingOf(picture)}`
  const data = await asBase64(picture)
  const { uri } = await Filesystem.writeFile({ path, data, directory: Directory.Cache, recursive: true })
  return read(uri).finally(() => removeFile(uri))
}

/** By its first bytes, since some servers call a picture anything. */
const endingOf = async (picture: Blob) => ((await picture.slice(1, 4).text()) === 'PNG' ? 'png' : 'jpg')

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

/** As the makers' modules want it. */
export const filePath = (address: string) => decodeURI(address).replace('file://', '')

/** Where a native part of the app may write a file that nobody else sees. A browser has no such folder. */
export async function documentPath(name: string) {
  if (!onPhone) return name
  await makeFolder(passing, Directory.LibraryNoCloud)
  const { uri } = await Filesystem.getUri({ path: `${passing}/${name}`, directory: Directory.LibraryNoCloud })
  return filePath(uri)
}

/** Keeps for good what was downloaded from `url`, and tells where people find it. */
export async function saveFile(downloaded: string, url: string) {
  const name = readableName(url)
  if (onPhone) return copyForPeople(downloaded, name).finally(() => removeFile(downloaded))
  saveAs(downloaded, name)
  return `下载/${name}`
}

/** From Android 11 on nobody sees an app's own folder, and before that the shared ones take a permission. */
const usesSharedFolders = () => !(Number.parseInt(device.osVersion, 10) < 11)

async function copyForPeople(from: string, name: string) {
  const { name: app } = await App.getInfo()
  if (device.platform === 'ios') {
    await Filesystem.copy({ from, to: name, toDirectory: Directory.Documents })
    return `已存到“文件”App：我的 iPhone/${app}/${name}`
  }
  const toDirectory = usesSharedFolders() ? Directory.Documents : Directory.External
  await makeFolder(app, toDirectory)
  const { uri } = await Filesystem.copy({ from, to: `${app}/${name}`, toDirectory })
  return decodeURI(uri).replace(/^.*?(?=\/(Android\/data|Documents)\/)/, '内部存储')
}

const albumName = 'Tamsel'

/** Ends when the phone's album has the picture. */
export async function saveImageToPhotosAlbum(picture: Blob) {
  if (!onPhone)
    return saveAs(URL.createObjectURL(picture), `${albumName}-${Date.now()}.${await endingOf(picture)}`)
  const save = device.platform === 'android' ? saveOnAndroid : (path: string) => Media.savePhoto({ path })
  await lendPicture(picture, save)
}

/** The app's own album goes with the app, so the shared folder comes first. */
async function saveOnAndroid(path: string) {
  const { path: albums } = await Media.getAlbumsPath()
  const saveIn = (albumIdentifier: string) => Media.savePhoto({ path, albumIdentifier })
  const saveInOwnAlbum = async () => {
    // It fails when there is one already.
    await Media.createAlbum({ name: albumName }).catch(() => {})
    return saveIn(`${albums}/${albumName}`)
  }
  if (!usesSharedFolders()) return saveInOwnAlbum()
  return saveIn(albums.replace(/\/Android\/media\/.*/, '/Pictures')).catch(saveInOwnAlbum)
}

function saveAs(address: string, name: string) {
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
  URL.revokeObjectURL(address)
}
