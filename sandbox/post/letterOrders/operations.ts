/*
 * Answers the app's requests about orders for letters, postcards and goods, from placing and
 * paying to changing, cancelling and deleting. Work on an existing order starts with
 * `postOrderOf`, which searches the caller's own undeleted orders and throws when it finds none.
 * Placing works out goods, bill and content first and then hands them to `placePostOrder`, which
 * stores the order. Changes of address or content pass only while `isOpen` holds.
 */
import { entitiesToUtf16 } from '../../../src/core/format/texts'
import type { endpoints } from '../../../src/features/post/letterOrders/endpoints'
import { type Call, type Data, needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import type { Account } from '../../world/people'
import { priceList } from '../letters/prices'
import { goodsOf } from '../shop/catalogue'
import { discountRows, letterBill, postcardBill, sharedParts } from './bill'
import { letterOf } from './letter'
import {
  cancelPostOrder,
  type PostOrder,
  payPostOrder,
  placePostOrder,
  postOrderOf,
  postOrdersOf,
} from './orders'
import { postcardOf, postcardRow } from './postcard'
import { detailRow, listRow, payStatusOf } from './rows'

/**
 * Code 200 comes with `payData` for a payment outside the balance and is answered through `yes`.
 * Paying from the balance gives 201, which goes through plain `ok` whichever wrapper was passed
 * in.
 */
function pay({ caller, data }: Call, yes: typeof ok) {
  const { payData, code } = payPostOrder(caller, postOrderOf(caller, data.orderId), data.payMode)
  // With another code than 200 only a `status` says yes.
  return (code === 200 ? yes : ok)({ payData }, { code })
}

function standing({ caller, data }: Call) {
  const order = postOrderOf(caller, data.id)
  return { id: order.id, payStatus: payStatusOf(caller, order) }
}

/** Its address and its letter can be changed until the service has begun with it. */
const isOpen = ({ orderStatus, isDownload }: PostOrder) => [1, 2].includes(orderStatus) && !isDownload

/**
 * A missing or empty `orderStatus` lets all orders through, while the text "0" is truthy and picks
 * the cancelled ones. Both texts are converted alike before they are compared, and an empty search
 * text matches any letter.
 */
const matches =
  ({ orderStatus, emailContent = '' }: Data, { caller, server }: Call) =>
  (order: PostOrder) =>
    (!orderStatus || order.orderStatus === Number(orderStatus)) &&
    entitiesToUtf16(listRow(caller, order, server).emailContent).includes(entitiesToUtf16(emailContent))

function changeAddress(account: Account, data: Data) {
  const order = postOrderOf(account, data.emailOrderFk)
  // The count rises after this check, so 0 and 1 pass and a third change is refused. The refusal
  // is thrown because the operation answers with success without looking at a result.
  if (!isOpen(order) || order.modifyCount >= 2) throw refuse('该订单已不能修改地址')
  order.modifyCount++
  Object.assign(order.address, {
    inName: data.recName,
    inAddress: data.recArea,
    inDetAddress: data.recAddress,
    inZipCode: data.recPostCode,
    outName: data.sendName,
    outAddress: data.sendArea,
    outDetAddress: data.sendAddress,
    outZipCode: data.sendPostCode,
    outPhone: data.sendPhone,
  })
}

const addressFields =
  'emailOrderFk recName recArea recAddress recPostCode sendName sendArea sendAddress sendPostCode sendPhone'

export default operations<typeof endpoints>({
  postageList: needs('pageNo pageSize status', ({ data }) => {
    const ways = priceList.postages.filter(({ useScope }) => !useScope)
    return okByCode(page(ways, data))
  }),

  /** A letter names its packages, a postcard its photo and how its front was made. */
  mailorder_save: needs(
    'payMode checkAgreement orderSource addressId emailTemplateId tmEmailOrderContent.emailContent orderWrite|postcardImg emailPhotoId|params emailTextId|sendType',
    ({ caller, data }) => {
      // `Number` takes "2" as well as 2; anything else, also a missing type, is treated as a
      // letter.
      if (Number(data.orderType) === 2) {
        // A missing side throws in `postcardOf` before the order is placed, so no coupon, gift or
        // stock has been touched by then.
        const own = { goods: [], bill: postcardBill(data), postcard: postcardOf(data) }
        return okByCode(placePostOrder(caller, data, { orderType: 2, ...own }).id)
      }
      const goods = goodsOf(data.tmShopCart)
      const own = { orderType: 1, goods, bill: letterBill(data, goods), letter: letterOf(data) } as const
      return ok(placePostOrder(caller, data, own).id)
    },
  ),

  addShopOrder: needs('orderSource addressId tmShopCart payType', ({ caller, data }) => {
    const goods = goodsOf(data.tmShopCart)
    if (!goods.length) return refuse('请选择商品')
    const own = { orderType: 3, goods, bill: sharedParts(data.sendType, goods) } as const
    return ok(placePostOrder(caller, data, own).id)
  }),

  payLetterOrder: needs('orderId payMode', (call) => pay(call, okByCode)),
  payShopOrder: needs('orderId payMode', (call) => pay(call, ok)),
  tolook_mail_staus: needs('id', (call) => okByCode(standing(call))),
  payShopOrderDetails: needs('id', (call) => ok(standing(call))),

  mail_record_list2: needs('data.userId page.pageSize', (call) => {
    // Filtering comes before paging, so the pages are cut from the matches and not from all
    // orders.
    const rows = postOrdersOf(call.caller).filter(matches(call.data.data, call))
    const { data, count } = page(rows, call.data.page)
    return okByCode({ data: data.map((order) => listRow(call.caller, order, call.server)), count })
  }),

  maildetail2: needs('id orderType', ({ caller, data, server }) =>
    okByCode(detailRow(caller, postOrderOf(caller, data.id), server)),
  ),
  discOrder: needs('orderId', ({ caller, data }) =>
    okByCode(discountRows(postOrderOf(caller, data.orderId).bill)),
  ),

  cancelOrderClew: needs('id', ({ caller, data }) => okByCode(postOrderOf(caller, data.id).bill.gift > 0)),
  cancelPostOrder: needs('id orderType cancleReason', ({ caller, data }) => {
    cancelPostOrder(caller, postOrderOf(caller, data.id))
    return okByCode('')
  }),
  deleteMailOrder: needs('id orderType orderStatus', ({ caller, data }) => {
    const order = postOrderOf(caller, data.id)
    if (![0, 3, 4].includes(order.orderStatus)) return refuse('该订单还不能删除')
    // The order stays in the list and `postOrdersOf` hides it. Taking it out would shorten the
    // list, from whose length `placePostOrder` makes ids: with post-1 removed from three orders,
    // the next would be post-3 a second time.
    order.isDeleted = true
    return okByCode('')
  }),

  changeOrderAddressUpdateAddr: needs(addressFields, ({ caller, data }) => {
    changeAddress(caller, data)
    return okByCode('')
  }),

  AllModOrderDetails: needs('id orderType', ({ caller, data, server }) => {
    const order = postOrderOf(caller, data.id)
    if (!isOpen(order)) return refuse('订单已进入制作中', { code: 200 })
    const { letter, postcard } = order
    if (postcard) return ok(postcardRow(postcard, server))
    if (!letter) return refuse('该订单不能修改')
    // `bought` keeps the package ids and the paid numbers; the fields taken out here go back under
    // other names or in other shapes.
    const { photos, pages, emailContent, collection, ...bought } = letter
    const template = priceList.templates.find(({ id }) => id === letter.emailTemplateId)
    return ok({
      ...bought,
      orderWrite: Number(letter.orderWrite),
      payMode: 2,
      contentNum: priceList.texts.find(({ id }) => id === letter.emailTextId)?.textNumber,
      tmEmailOrderPhotoVoList: photos.map(({ photoUrl, photoAbUrl }) => ({
        photoUrl,
        absImgUrl: photoAbUrl,
      })),
      tmEmailOrderResource: pages.map(({ photoUrl, photoAbUrl }) => ({ photoUrl, absPhotoUrl: photoAbUrl })),
      tmEmailOrderContent: { emailContent },
      tmEmailTemplateVo: template ?? {},
      tmEmailOrderCollection: collection ?? null,
    })
  }),

  mail_mod_dtl: needs(
    'id orderType tmEmailOrderContent.emailContent tmEmailOrderPhotoList= tmEmailOrderResource=',
    ({ caller, data }) => {
      const order = postOrderOf(caller, data.id)
      // Status 0 fails `isOpen` too, so this check has to come first for a cancelled order to get
      // its own message.
      if (!order.orderStatus) return refuse('订单已取消，不能再修改')
      if (!isOpen(order)) return refuse('订单已进入制作中', { code: 200 })
      if (order.postcard) {
        // The request wins over the stored fields, and the card is built anew. `postcardOf` reads
        // the sides from `tmEmailOrderPhotoList` and `pdfUrl`, which a stored card lacks, so a
        // change has to send both pictures again.
        order.postcard = postcardOf({ ...order.postcard, ...data })
        return ok('')
      }
      if (!order.letter) return refuse('该订单不能修改')
      // The bill and the bought packages stay as they were. Pictures are stored with `photoAbUrl`,
      // which arrives as `absImgUrl` for photos and as `absPhotoUrl` for pages.
      Object.assign(order.letter, {
        ...data.tmEmailOrderContent,
        photos: data.tmEmailOrderPhotoList.map((one: Data) => ({ ...one, photoAbUrl: one.absImgUrl })),
        pages: data.tmEmailOrderResource.map((one: Data) => ({ ...one, photoAbUrl: one.absPhotoUrl })),
      })
      return ok('')
    },
  ),
})
