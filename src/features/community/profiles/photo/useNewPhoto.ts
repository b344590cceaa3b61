import { whileSending } from '@/core/notices'
import { onChosen } from '@/core/pages'
import { askResult, endpointTable, messageOf } from '@/core/server'
import { asBase64 } from '@/core/server/base64'
import { useAction } from '@/core/use'
import { dropFile, keptFile } from '@/platform/keptFiles'
import { useTell } from '@/ui'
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

/** Sends the photo that comes back from the cropper, and tells what the server says about it. */
export function useNewPhoto(reload: () => unknown) {
  const tell = useTell()
  const { run } = useAction(async (kept: string) => {
    try {
      tell(await whileSending(() => send(kept), { title: '正在上传' }))
      await reload()
    } catch (failure) {
      tell(messageOf(failure, '网络连接失败,请稍后重试'))
    } finally {
      dropFile(kept).catch((failure) => console.warn('A cropped photo has stayed', failure))
    }
  })
  onChosen(croppedPhoto, run)
}
