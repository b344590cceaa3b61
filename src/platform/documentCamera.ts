import { device, onPhone } from './device'
import { filePath, lendPicture } from './files'
import { type LocalPhoto, photoAt } from './photos'
import { payPlugin } from './vendors'

/** The portrait side of an identity card, its emblem side, or a permit. */
export type DocumentSide = 'n' | 'y' | 'h'

/** Nothing when the user gives up; fails when no photo could be taken. */
export async function TakePhonos(side: DocumentSide): Promise<LocalPhoto | undefined> {
  const { result } = await payPlugin.TakePhonos({ mode: 0, side })
  if (!result || result === 'cancel') return undefined
  if (result === 'error') throw new Error('获取照片失败')
  return photoAt(String(result))
}

/** How many faces the photo shows. iPhones cannot tell: there a photo counts as one face. */
export async function checkFace({ file, name }: LocalPhoto): Promise<number> {
  if (device.platform === 'ios') return 1
  const count = (path: string) => payPlugin.checkFace({ path: filePath(path) })
  return Number((await (onPhone ? lendPicture(file, count) : count(name))).faceSize)
}
