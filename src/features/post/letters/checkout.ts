import { openPage } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { popupAlterHtml } from '@/ui'
import type { Writing } from './draft/draft'

/** Whether letters take goods. Without an answer that stays as it was, and the next step of the letter asks again. */
export async function askForShop() {
  const { id } = store.familyinfo
  if (!id) return
  const reply = await askServer<{ flag?: boolean }>(`${endpointTable.isShowShop}?type=text`).catch(() => null)
  if (reply && id === store.familyinfo.id) store.hasShop = reply.result?.flag === true
}

const question = `<p>您是否需要给收信人邮寄信封、信纸、邮票等物品。</p>
<p style="color: #c9322b">(注：所有商品均为寄给收信人使用，请确认收信人是否能够接收，再进行选购。如对方不允许接收或不需要邮寄，点击按钮【不用了】将跳过此项)</p>`

/** What the shop and the checkout have to know of a letter without stationery. */
const photographed = { typeMail: 'none' }

/** To the checkout, which reads the letter from the draft, and the goods from what was chosen in the shop. */
export const openLetterCheckout = ({ isPhotographed = false, hasGoods = false }) =>
  openPage('pages/e_mailbox/topay', {
    type: 'mail',
    ...(isPhotographed && { ...photographed, mailType: 'photo' }),
    ...(hasGoods && { isShopType: 'shop' }),
  })

/** From the last step of writing to the checkout; over the shop for those who want to send goods with the letter. */
export async function finishWriting(writing: Writing) {
  const isPhotographed = writing === 'photographed'
  const pay = () => openLetterCheckout({ isPhotographed })
  if (!store.hasShop) return pay()

  popupAlterHtml.show({
    title: '温馨提示',
    msg: question,
    cancelLabel: '不用了',
    successLabel: '去选购',
    success(close) {
      close()
      void openPage('pages/e_mailbox/shop', isPhotographed ? photographed : {})
    },
    cancel(close) {
      close()
      const { total } = store.selectPorducts
      if (total) total.goodsAdditionalPostage = 0
      void pay()
    },
  })
}
