/*
 * Draws the card that the page was opened with in the chosen template, and uploads the result to
 * save or share it. Opening the page chooses the first template, and `choose` loads the drawing
 * into `poster`. From there `use` takes the finished picture, uploads it, and either saves it at
 * once or keeps its address in `shared` and opens the choice of targets, after which `share` sends
 * that address.
 */
import { computed, ref, shallowRef } from 'vue'
import { whileLoading } from '@/core/notices'
import { onLoad, useGoOn } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { uploadPicture } from '@/features/days/countdown'
import type { WechatScene } from '@/platform/wechat'
import { shareAndTell, useSavePicture } from '@/ui'
import { inWechat } from '@/ui/banners'
import type { CountdownCard } from '../card'
import { drawPoster } from './drawPoster'
import { type Template, templateList } from './templates'

export const shareList: readonly { name: string; scene: WechatScene }[] = [
  { name: '微信好友', scene: 'WXSceneSession' },
  { name: '朋友圈', scene: 'WXSenceTimeline' },
]

/** How often posters are saved and shared. */
const countUse = (type: 'save' | 'share') =>
  askServer(endpointTable.calendarAppCount, { type }, { method: 'GET' }).catch((failure) =>
    console.warn('The use of a poster was not counted', failure),
  )

/** The day as a poster, which looks as the file that is saved or shared. */
export function usePoster() {
  const card = shallowRef<CountdownCard>()
  const isSave = ref('')
  const chosen = shallowRef<Template>()
  /** People go back and forth between templates, whose pictures take a while on a slow network. */
  const drawn: Record<string, string> = {}
  const poster = useRecord(async (template: Template) => {
    // An entry is set only once drawing has succeeded, so a failed template is drawn anew next
    // time. The template's id is enough as a key because the card is set only on loading the page.
    drawn[template.id] ??= await drawPoster(card.value!, template)
    return drawn[template.id]
  })
  const savePicture = useSavePicture('保存失败，请稍后重试')
  const goOn = useGoOn()
  const shared = ref('')
  const isSharing = ref(false)

  function choose(template: Template) {
    chosen.value = template
    poster.clear()
    void poster.load(template)
  }

  onLoad<{ card: CountdownCard; isSave?: string }>((query) => {
    // The card must be set before `choose`, whose drawing reads it.
    card.value = query.card
    isSave.value = query.isSave ?? ''
    choose(templateList[0]!)
  })

  const { run: use } = useAction(async (type: 'save' | 'share') => {
    const picture = poster.record.value
    // There is nothing to upload until a drawing is finished.
    if (!picture) return
    // Counting is not awaited, and it catches its own failure, so it neither delays nor stops the
    // upload.
    void countUse(type)
    try {
      const address = await whileLoading(() => uploadPicture(picture, 'poster'))
      // Returned without `await`, so a rejection while saving does not land in the `catch` below
      // and is not told as a failed upload.
      if (type === 'save') return savePicture(address)
      await goOn(() => {
        shared.value = address
        isSharing.value = true
      })
    } catch (failure) {
      tellFailure(failure, '图片上传失败，请重试')
    }
  })

  const share = (scene: WechatScene) =>
    inWechat(() => shareAndTell({ scene, type: 2, imageUrl: shared.value }))

  const title = computed(() => (isSave.value === '1' ? '保存到相册' : '分享'))
  return { card, title, isSave, chosen, choose, poster, use, isSharing, share }
}
