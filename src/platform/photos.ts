import { Camera, CameraDirection, CameraResultType, CameraSource } from '@capacitor/camera'
import { onPhone } from './device'
import { readFile } from './download'
import { removeFile } from './files'

/** Pictures beyond this many pixels come out of an older iPhone's canvas empty. */
const mostPixels = 16_000_000

export interface LocalPhoto {
  /** Address for an `img`; it dies with the page. */
  path: string
  file: File
  name: string
  /** Of a photo that was cropped: how large that part was on the screen, in pixels of the layout. */
  box?: { width: number; height: number }
}

export interface PhotoWish {
  from: 'camera' | 'album'
  /** How many photos the album may give. */
  count?: number
  /** The camera that looks at whoever holds the phone. */
  isFront?: boolean
}

/** An ordinary photo has some 2 MB then, and a document stays legible. Left alone, iPhones make it three times as large. */
const photoQuality = 80

/** Empty when people gave none; some albums give more than `count`. Fails when the phone cannot give any. */
export async function pickPhoto({ from, count = 1, isFront }: PhotoWish): Promise<LocalPhoto[]> {
  if (!onPhone) {
    const { takePhoto, choosePhotos } = await import('./simulated/camera')
    const files = from === 'camera' ? await takePhoto() : await choosePhotos(count)
    return files.map(localPhoto)
  }
  try {
    const given =
      from === 'album' && count > 1
        ? (await Camera.pickImages({ limit: count, quality: photoQuality })).photos
        : [await pickOne(from, isFront)]
    const photos: LocalPhoto[] = []
    for (const { path } of given) photos.push(await photoAt(path!))
    return photos
  } catch (failure) {
    if (/cancel/i.test(String((failure as Error).message))) return []
    throw failure
  }
}

/** With a limit of one, Android's `pickImages` would let people choose any number. */
const pickOne = (from: PhotoWish['from'], isFront?: boolean) =>
  Camera.getPhoto({
    source: from === 'camera' ? CameraSource.Camera : CameraSource.Photos,
    direction: isFront ? CameraDirection.Front : CameraDirection.Rear,
    resultType: CameraResultType.Uri,
    quality: photoQuality,
  })

/** A photo that a native part of the phone has written. Its file goes: it may show somebody's identity card. */
export async function photoAt(written: string): Promise<LocalPhoto> {
  const bytes = await readFile(written)
  removeFile(written)
  const name = /[^/]+\.\w+$/.exec(written)?.[0] ?? 'photo.jpg'
  return localPhoto(new File([bytes], name, { type: bytes.type || 'image/jpeg' }))
}

export const localPhoto = (file: File): LocalPhoto => ({
  path: URL.createObjectURL(file),
  file,
  name: file.name,
})

/**
 * The picture as a data URL, compressed as a JPEG; most uploads send it as text. `quality` runs from 1 to 100.
 */
export async function pathToBase64(path: string, quality?: number) {
  const canvas = await onCanvas(path)
  const picture = canvas.toDataURL('image/jpeg', jpegQuality(quality))
  release(canvas)
  return picture
}

type ScaleOf = (picture: HTMLImageElement) => number

/** The same as a file, for uploads that send a form. `scaleOf` says how much smaller the picture gets. */
export async function compressImage(photo: Blob, quality: number, scaleOf?: ScaleOf) {
  const path = URL.createObjectURL(photo)
  const canvas = await onCanvas(path, scaleOf).finally(() => URL.revokeObjectURL(path))
  return canvasFile(canvas, 'collection.jpg', jpegQuality(quality))
}

/** iPhones would keep its memory for a while. */
function release(canvas: HTMLCanvasElement) {
  canvas.width = 0
}

/** Makes a canvas a PNG or a JPEG, by the file's name, and empties it. `quality` is the browser's, from 0 to 1. */
export async function canvasFile(canvas: HTMLCanvasElement, name: string, quality?: number) {
  const type = name.endsWith('.png') ? 'image/png' : 'image/jpeg'
  const bytes = await new Promise<Blob | null>((done) => canvas.toBlob(done, type, quality))
  release(canvas)
  if (!bytes) throw new Error('图片处理失败')
  return new File([bytes], name, { type })
}

async function onCanvas(path: string, scaleOf: ScaleOf = () => 1) {
  const picture = await loadPicture(path)
  const { naturalWidth, naturalHeight } = picture
  const scale = Math.min(1, scaleOf(picture), Math.sqrt(mostPixels / (naturalWidth * naturalHeight)))
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(naturalWidth * scale)
  canvas.height = Math.floor(naturalHeight * scale)
  const paper = canvas.getContext('2d')
  if (!paper) throw new Error('图片处理失败')
  paper.imageSmoothingQuality = 'high'
  paper.fillStyle = '#fff'
  paper.fillRect(0, 0, canvas.width, canvas.height)
  paper.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas
}

/** From the phone's scale of 1 to 100 to the browser's of 0 to 1. */
export const jpegQuality = (quality?: number) => Math.min(Math.max(quality || 10, 1), 100) / 100

export function loadPicture(path: string) {
  return new Promise<HTMLImageElement>((resolve, reject) => {
    const picture = new Image()
    if (/^https?:/.test(path)) picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    picture.onerror = () => reject(new Error('图片读取失败'))
    picture.src = path
  })
}

/** The same for a picture that has no address yet. */
export function pictureOf(file: Blob) {
  const address = URL.createObjectURL(file)
  return loadPicture(address).finally(() => URL.revokeObjectURL(address))
}
