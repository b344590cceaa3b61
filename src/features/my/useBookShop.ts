/*
 * Gives `useShopTaps` a popup for the tip it has to show; the popup's success button opens the
 * mini program and then closes the popup.
 */
import type { Tip } from '@/core/server'
import { useShopTaps } from '@/features/post/letterService'
import { popupAlterHtml } from '@/ui'
import { openMiniProgram } from '@/ui/banners'

const offerMiniProgram = ({ title, content }: Tip) =>
  popupAlterHtml.show({
    title,
    msg: content,
    successLabel: '进入小程序',
    success(close) {
      openMiniProgram()
      close()
    },
  })

export const useBookShop = () => useShopTaps('openMyMailTips', offerMiniProgram)
