import { whileSending } from '@/core/notices'
import { onChosen } from '@/core/pages'
import { askResult, endpointTable, isRefusal, messageOf } from '@/core/server'
import { asBase64 } from '@/core/server/base64'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { dropFile, keptFile } from '@/platform/keptFiles'
import { announce, useTell } from '@/ui'
import { submitProfile } from '../people'
import { croppedPhoto } from './croppedPhoto'

const fileName = () => `${Date.now()}_${10_000 + Math.floor(Math.random() * 90_000)}.jpg`

async function send(kept: string) {
  const picture = await keptFile(kept)
  if (!picture) throw new Error('The cropped photo is gone')
  const base64File = `data:image/jpeg;base64,${await asBase64(picture)}`
  const sent = { base64File, type: '1', fileName: fileName() }
  const photo = await askResult<string>(endpointTable.uploadPhoto, sent)
  return submitProfile({ photo })
}

const failed = '网络连接失败,请稍后重试'
/** Nothing on the profile would show that it has not arrived, and people would have to crop it anew. */
const mayRepeat = () =>
  announce({ title: '头像可能没有上传成功', msg: failed, cancelLabel: '暂不上传', successLabel: '重新上传' })

/** Sends the photo that comes back from the cropper, and tells what the server says about it. */
export function useNewPhoto(reload: () => unknown) {
  const tell = useTell()

  async function upload(kept: string): Promise<unknown> {
    const family = store.familyinfo.id
    try {
      tell(await whileSending(() => send(kept), { title: '正在上传' }))
    } catch (failure) {
      if (isRefusal(failure)) return tell(messageOf(failure, failed))
      return family === store.familyinfo.id && (await mayRepeat()) && upload(kept)
    }
    return reload()
  }

  const { run } = useAction(async (kept: string) => {
    await upload(kept)
    dropFile(kept).catch((failure) => console.warn('A cropped photo has stayed', failure))
  })
  onChosen(croppedPhoto, run)
}
