import { watch } from 'vue'
import { openPage } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { globalData, store } from '@/core/store'
import { openNamedPage } from '@/ui/banners'
import { dialog } from '../../questions/questions'
import { type Home, unnoticed } from '../home'
import { markup } from '../notices/notices'

interface PopBanner {
  title?: string
  content?: string
  couponId?: string
  /** The book shop's tab. */
  page?: string
}

interface PopBannerKind {
  /** Each is asked for once in a run of the app. */
  flag: 'appGetPopBannerInfo' | 'appGetPopBookInfo' | 'appGetSorvPopInfo'
  find: string
  handled: string
  button: string
  open(banner: PopBanner): unknown
}

const books: PopBannerKind = {
  flag: 'appGetPopBookInfo',
  find: endpointTable.popBookInfo,
  handled: endpointTable.handBookPop,
  button: '去购书',
  open: ({ page = '' }) => openNamedPage(page),
}

const familyMessages: PopBannerKind = {
  flag: 'appGetSorvPopInfo',
  find: endpointTable.sorvPopInfo,
  handled: endpointTable.handSorvPop,
  button: '去发送家书',
  open: () => openPage('pages/familyMessage/remarks/remarks/remarks'),
}

/** A coupon has been given for letters, books or family messages, and the family is told where to use it. */
export function usePopBanners(home: Home, own: { isUpdateDue(): boolean; openLetters(): unknown }) {
  const letters: PopBannerKind = {
    flag: 'appGetPopBannerInfo',
    find: endpointTable.popBannerInfo,
    handled: endpointTable.handAfterPop,
    button: '去寄信',
    open: () => own.openLetters(),
  }

  async function offer({ flag, find, handled, button, open }: PopBannerKind) {
    await home.afterFirstLook()
    if (globalData[flag] || own.isUpdateDue()) return
    globalData[flag] = true
    const banner = await home.findFirst<PopBanner>(find).catch(unnoticed)
    if (!banner) return
    const { title = '', content, couponId } = banner
    const text = markup(content, true)
    const isYes = await home.ask(dialog('offer', { title, text, left: '取消', right: button, locked: true }))
    askServer(handled, { couponId }).catch(unnoticed)
    if (isYes) await open(banner)
  }

  if (!store.familyinfo.id) return
  void offer(letters)
  void offer(familyMessages)
  watch(
    () => store.hasHomeShop,
    (isOpen) => isOpen && offer(books),
    { immediate: true },
  )
}
