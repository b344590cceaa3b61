/*
 * Carries a postcard's front from the chosen photo to the printable picture. Taking a photo stores
 * it on the card with a centred placement, which empties `card.front`; going on composes a front
 * again when that is empty or its file cannot be read. The photo, the frame and `isWhole` follow
 * the card reactively, so no step hands them over.
 */
import { computed } from 'vue'
import { givenUp, showToast, whileLoading } from '@/core/notices'
import { onLoad, openPage, type Route, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import type { PhotoPlacement } from '@/core/store'
import { pause, useAction } from '@/core/use'
import { keptFile } from '@/platform/keptFiles'
import type { PhotoWish } from '@/platform/photos'
import { ask, inform, takePhotos, withCropper } from '@/ui'
import { dropPhoto, type Postcard, takePhoto, takeSide, uploadPhoto } from '../postcard'
import { useDownloaded } from '../useDownloaded'
import { useKeptPicture } from '../useKeptPicture'
import { composeFront } from './composeFront'
import { centred, isWide } from './placement'

const pick = withCropper()
const toRead = 500

/** The photo of a card in the frame of its template, and what the printer makes of it. */
export function useCardFront(card: Postcard, next: Route, openTemplates?: () => unknown) {
  const goOn = useGoOn()
  const photo = useKeptPicture(() => card.photo.url)
  // An empty placement counts as wide, since `isWide` then falls back to 345 by 213.
  const frameUrl = computed(() => card.template[isWide(card.placement) ? 'previewUrl' : 'positiveUrl'])
  const frame = useDownloaded(() => frameUrl.value)
  const isWhole = computed(() => Boolean(card.photo.url && frameUrl.value))

  // A phone that lacks room may have thrown it away.
  onLoad(async () => {
    const { url } = card.photo
    // A read that fails counts as present, so the photo is dropped only when its file is known to
    // be gone, and not if another was taken during the read.
    const isGone = url && !(await keptFile(url).catch(() => true))
    if (isGone && card.photo.url === url) dropPhoto(card)
  })

  const { run: take } = useAction(async (from: PhotoWish['from']) => {
    const [taken] = await takePhotos({ from }, pick)
    if (!taken?.box) return
    URL.revokeObjectURL(taken.path)
    const { width, height } = taken.box
    try {
      // A box of 690 by 426 comes in as 345 by 213, which fills the wide frame with `top` and
      // `left` at 0.
      await takePhoto(card, taken.file, centred(width / 2, height / 2))
    } catch (failure) {
      return tellFailure(failure)
    }
    // Not awaited, so a slow upload holds nobody up; `uploadCard` tries again while `photoUrl` is
    // empty.
    uploadPhoto(card).catch((failure) => console.warn('The photo will be sent with the order', failure))
    // The new placement may have turned the frame, so its address is read afresh here.
    if (frameUrl.value) return
    if (!openTemplates) return inform('这款模板没有适合这张图片的边框，请换一张图片')
    const msg = '图片上传成功，请前往选择模板'
    if (await ask({ title: '提示', msg, successLabel: '选择模板' })) await goOn(openTemplates)
  })

  /** As long as nothing has been changed, the order stays the same, too. */
  const isComposed = async () => Boolean(card.front && (await keptFile(card.front).catch(() => undefined)))

  const { run: goNext } = useAction(async () => {
    const { url } = card.photo
    if (!url) return showToast('请添加图片')
    if (!frameUrl.value) return showToast('请选择模板')
    if (!(await isComposed())) {
      try {
        const placement = card.placement as PhotoPlacement
        // `load` asks for the frame anew if its download has failed.
        const composing = async () => composeFront(url, await frame.load(), placement)
        await takeSide(card, 'front', () => whileLoading(composing, { title: '合成图片中...' }))
      } catch (failure) {
        // The card was changed while its front was being made, which is no failure to tell.
        if (failure === givenUp) throw failure
        console.warn('The front could not be composed', failure)
        return tellFailure(failure, '图片合成失败')
      }
      showToast('图片合成成功', { icon: 'success' })
      await pause(toRead)
    }
    await goOn(() => openPage(next))
  })

  return { photo, frame: frame.address, isWhole, take, goNext }
}
