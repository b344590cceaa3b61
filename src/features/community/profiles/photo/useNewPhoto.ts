import { whileSending } from '@/core/notices'
import { onChosen } from '@/core/pages'
import { isRefusal, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { dropFile } from '@/platform/keptFiles'
import { announce, useTell } from '@/ui'
import { croppedPhoto } from './croppedPhoto'
import { submitPhoto } from './submitPhoto'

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
      tell(await whileSending(() => submitPhoto(kept), { title: '正在上传' }))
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
