import { orElse, showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { download } from '@/core/server'
import { useAction } from '@/core/use'
import { copyText } from '@/platform/clipboard'
import { saveImageToPhotosAlbum } from '@/platform/files'
import { shareToWechat } from '@/platform/wechat'
import { ask } from './dialog/dialogs'
import { previewImages } from './photos/previewImages'

const tell = async (job: Promise<unknown>, done: string, failed: string) =>
  showToast(
    await job.then(
      () => done,
      () => failed,
    ),
  )

export const copyAndTell = (text: string, done = '复制成功') => tell(copyText(text), done, '复制失败')

export const shareAndTell = (share: Parameters<typeof shareToWechat>[0]) =>
  tell(shareToWechat(share), '分享成功', '分享失败')

/** Downloads a picture and puts it into the phone's album; `failed` is said when the album does not take it. */
export function useSavePicture(failed: string) {
  const goOn = useGoOn()
  return useAction(async (address: string) => {
    const picture = await whileLoading(() => download(address)).catch(orElse(undefined))
    await goOn(() =>
      picture ? tell(saveImageToPhotosAlbum(picture), '已保存到系统相册', failed) : showToast('图片下载失败'),
    )
  }).run
}

/** As `previewImages`; a photo on which a finger rests can be saved. */
export function usePhotoPreview() {
  const save = useSavePicture('保存失败，请稍后重试')
  const offerSaving = async (photo: string) => {
    if (await ask({ title: '保存图片', msg: '保存到手机相册', successLabel: '保存图片' })) await save(photo)
  }
  return (photos: string[], index: number) => previewImages(photos, index, offerSaving)
}
