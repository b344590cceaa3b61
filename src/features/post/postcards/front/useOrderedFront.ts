import { reactive, ref, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { goBack, onLoad, onShow, onUnload, useSnapshot } from '@/core/pages'
import { download, tellFailure } from '@/core/server'
import { type PhotoPlacement, type PostcardTemplate, store } from '@/core/store'
import type { PlacedMail } from '@/features/post/letterOrders'
import { pictureOf } from '@/platform/photos'
import { clearCard, endChange, orderedCard, takePhoto } from '../postcard'
import { inProportion } from './placement'

/** The `params` of an order; see `printedFields`. */
interface Front {
  postcardTemplate: PostcardTemplate
  postImage: PhotoPlacement
  postcardImg: string
}

async function findPhoto({ postcardImg, postImage }: Front) {
  const file = await download(postcardImg)
  const { naturalWidth: width, naturalHeight: height } = await pictureOf(file)
  return { file, placement: inProportion(postImage, { width, height }) }
}

/** Builds the front of an ordered card again, as it was composed. The change lives as long as its page. */
export function useOrderedFront() {
  /** Once it has a photo, a reload finds the card as people have left it. */
  const card = reactive(
    useSnapshot(() => ({ order: store.mailOldSave as Partial<PlacedMail>, isBuilt: false })),
  )
  const { order } = card
  const front: Front | undefined = order.id && order.params ? JSON.parse(order.params) : undefined
  /** The photo that was ordered, until the card has one. */
  const photo = ref<'loading' | 'failed'>()
  watch(
    () => orderedCard.photo.url,
    (url) => {
      photo.value = undefined
      if (url) card.isBuilt = true
    },
  )

  async function load() {
    if (!front) return
    photo.value = 'loading'
    try {
      const { file, placement } = await whileLoading(() => findPhoto(front), { title: '加载中...' })
      await takePhoto(orderedCard, file, placement, front.postcardImg)
    } catch (failure) {
      photo.value = 'failed'
      const isAnswered = Boolean((failure as { status?: number }).status)
      tellFailure(failure, isAnswered ? '图片合成失败' : '获取图片失败')
    }
  }

  onLoad(() => {
    if (!front || card.isBuilt) return
    const { emailContent: text = '', emailAllContent: signature = '' } = order.tmEmailOrderContent ?? {}
    clearCard(orderedCard)
    store.modPostcardOrder = order
    Object.assign(orderedCard, { template: front.postcardTemplate, text, signature })
    void load()
  })
  onShow(() => {
    // The change of another card, begun on top of this one, has taken its place.
    if (front && store.modPostcardOrder.id === order.id) return
    if (order.id && !front) showToast('这张明信片暂时不能修改')
    return goBack()
  })
  onUnload(endChange)

  return { photo, load }
}
