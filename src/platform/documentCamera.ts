import { Capacitor } from '@capacitor/core'
import { device, onPhone } from './device'
import { filePath } from './files'
import { type LocalPhoto, photoAt } from './photos'
import { payPlugin } from './vendors'

/** The portrait side of an identity card, its emblem side, or a permit. */
export type DocumentSide = 'n' | 'y' | 'h'

/** Nothing when the user gives up; fails when no photo could be taken. */
export async function TakePhonos(side: DocumentSide): Promise<LocalPhoto | undefined> {
  const { result } = await payPlugin.TakePhonos({ mode: 0, side })
  if (!result || result === 'cancel') return undefined
  if (result === 'error') throw new Error('获取照片失败')
  return photoAt(Capacitor.convertFileSrc(String(result)))
}

/** How many faces the photo shows. iPhones cannot tell: there a photo counts as one face. */
export async function checkFace({ path, name }: LocalPhoto): Promise<number> {
  if (device.platform === 'ios') return 1
  return Number((await payPlugin.checkFace({ path: onPhone ? filePath(path) : name })).faceSize)
}
