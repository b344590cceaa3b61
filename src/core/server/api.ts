/*
 * Groups the server's operations by area into one `api` object of typed functions. `member` turns
 * an endpoint into a function that sends a wish and resolves with the whole reply, or rejects
 * unless the server accepted it; `textMember` does so for a single text that goes into the
 * address. Operations that need more are written out around such a function: they fill in defaults
 * from the store, rename or convert fields of the reply, or check the rows of an upload. The store
 * is read at each call, so a change of family or shop counts from the next request on.
 */
import { type CartLine, type Goods, type Recipient, type Row, store } from '@/core/store'
import { endpointTable as at } from './endpoints'
import { accepted, member, textMember } from './member'
import { numbered } from './numbered'
import type * as Records from './records'
import type { Endpoint, Failure } from './types'
import { type Upload, upload } from './upload'

interface OfUnit {
  syoufk: string
}
interface OfPhone {
  phone: string
}
interface Paged {
  pageNo?: number
  pageSize?: number | string
}

/** Resolves with the reply when every file of it is stored. */
async function upload_file({ url, ...wish }: Upload & { url: Endpoint }) {
  // `accepted` throws when the reply as a whole is refused, so the rows are looked at only after
  // that. The wish is spread last, so a timeout of its own replaces the 60 seconds.
  const reply = accepted(await upload<Records.StoredFile>(url, { timeout: 60_000, ...wish }))
  const rows = reply.result?.rows ?? []
  // An accepted reply may still hold a refused file. With one row of status 1 and one of status 0,
  // the second is thrown as it is, so that its message reaches the caller.
  const refused = rows.find(({ status }) => status !== 1)
  if (refused) throw refused
  // `find` comes back empty-handed from an empty list too, so without this check a reply with no
  // rows would pass as stored.
  if (!rows.length) throw { errMsg: 'nothing stored' } satisfies Failure
  return reply
}

/**
 * Kept apart from `common` because `get_service_opened_syou_list` adds to its reply before handing
 * it on.
 */
const openedUnits = member<Records.OpenedUnit[], Row>(at.reqAiphoneQuerysyouinset)
const tick = member<unknown, OfPhone & { type: string }>(at.reqVerifyTickagreement)

const common = {
  upload_file,
  // `url` stands after the spread, so nothing in the wish can redirect it.
  upload_file1: (wish: Upload) => upload_file({ ...wish, url: at.reqFileUploadfileoftradition1 }),
  upload_file2: (wish: Upload) => upload_file({ ...wish, url: at.reqFileUploadfileoftradition2 }),
  bind_wx_openid: member<unknown, OfPhone & { openId: string; code: string }>(at.reqUserWxloginbind),
  send_sms_code_direct: member<unknown, OfPhone & { openId: string }>(at.reqTmsyusersmsSendbindwxcode),
  get_near_syou_list: member<Records.Page<Records.NearUnit>, Row>(at.reqSyouGetdistancelist),
  get_remote_syou_url: member<{ url?: string; syouname?: string }[], OfUnit & { type: string }>(
    at.reqMeetingGettmsyou,
  ),
  // The fields are added to the reply's own units, and `name` and `syoufk` stay beside their
  // copies. A reply without a result passes through unchanged.
  async get_service_opened_syou_list(wish: Row = {}) {
    const reply = await openedUnits(wish)
    for (const unit of reply.result ?? []) {
      unit.syouname = unit.name
      unit.syouid = unit.syoufk
    }
    return reply
  },
  check_tm_syou_status: member<Records.UnitOpenStatus, OfUnit & OfPhone & { type?: string }>(
    at.reqAppRealcheckTmsyouStatus,
  ),
  getMailTips: member<Records.Tip | null, { type: string }>(at.reqSelect),
  get_note_list: member<Records.Page<Records.Notice>, Paged & { type: string }>(at.reqTerfmccontentPagelist),
  get_notice_list: member<Records.Page<Records.Notice>, { id: string }>(at.reqNoticeGetvaliditynotice),
  // An empty phone counts as none given, hence `||`: '' falls back to the signed-in phone, and to
  // '' again when the store has none.
  tick_agreement: (type = '', phone = '') => tick({ phone: phone || (store.familyinfo.phone ?? ''), type }),
  set_family_info: member<Records.Opened, Records.FamilyVerifyRecord>(at.reqAiphoneAddfamilyverify),
  get_all_province: member<Record<string, Records.Province[]>>(at.reqProvinceGetlist),
}

/**
 * The ways of sending differ within this group: `asForm` sends the body as form fields instead of
 * JSON, and `method: 'GET'` sends no body, so a new entry has to match what its endpoint reads.
 */
const familyphone = {
  get_linked_syou_list: member<Records.LinkedUnit[], OfPhone>(at.reqAiphoneGetverifysyoubyphone),
  get_syou_list_by_id: member<Records.UnitSettings, OfUnit & { menuTypes: string[] }>(at.getSyouSet),
  check_syou_open_status: member<Records.UnitOpenStatus, OfUnit & OfPhone>(at.reqAiphoneChecktmsyoustatus),
  get_selectable_time_list: member<Records.Rows<string[]> | string[][], OfUnit & OfPhone & Row>(
    at.reqAiphoneSelecttimerpc,
  ),
  bind_syou: member<Records.Opened, OfUnit & { code: string; phone?: string }>(at.reqAiphoneBindunit, {
    asForm: true,
  }),
  get_family_verify_detail: textMember<{ photo: string }[]>(
    at.reqAiphoneMyfamilyverifydetail,
    'famverifyfk',
    {
      method: 'GET',
    },
  ),
  get_family_info: member<Records.Rows, OfUnit & { type: string }>(at.reqAiphoneSelectfamilyinfo, {
    method: 'GET',
  }),
  get_family_verify_list: member<
    Records.Page<Records.FamilyVerifyRow>,
    { creuser: string; syoutype?: string; phone?: string; params?: Paged }
  >(at.reqAihoneMyfamilyverifylist),
  get_user_bind_syou_list: member<Row[], OfPhone>(at.reqGetUseBindSyouByphone),
}

/**
 * Shared by both ways of cancelling in `videomeeting`; `ids` is a list even for a single
 * appointment.
 */
interface Cancelling {
  creuser: string
  ids: string[]
}

const videomeeting = {
  get_record_list: member<Records.Page<Records.AppointmentRecord>, Paged & { creuser: string } & Row>(
    at.reqAiphoneMyappointment,
  ),
  get_record_detail: member<Records.AppointmentRecord, { id: string }>(at.reqAiphoneGetappappointdetail, {
    asForm: true,
  }),
  cancel_meeting: member<unknown, Cancelling>(at.reqAiphoneCancelappointment),
  add_meeting: member<Records.AppointmentRecord, OfUnit & Row>(at.reqAiphoneAddaiphoneappoint),
  cancel_meeting_time_out: member<unknown, Cancelling>(at.reqAiphoneCancelappointmentTimeout),
}

/**
 * The text given to a `textMember` is escaped and put under the name in its second argument:
 * `get_order_result('A&1')` asks for `ordercode=A%261`.
 */
const remit = {
  create_order: member<Records.RemitOrder, OfUnit & OfPhone & Row>(at.reqFamilyinfopayrecordCreateorder),
  get_note: textMember<{ content: string }>(at.reqFamilyinfopayrecordHkstatic, 'type'),
  get_record: member<Records.Page, Paged & { startTime: string }>(at.reqFamilyinfopayrecordQueryrecord),
  get_person_list: member<
    { data: { perinfo?: Recipient[]; familyinfo: OfUnit & { id: string } } },
    OfUnit & OfPhone
  >(at.reqFamilyinfopayrecordSelectperson),
  get_record_detail: textMember<Row>(at.reqFamilyinfopayrecordDetail, 'id'),
  /** `result` 1: paid. */
  get_order_result: textMember<{ result: number }>(at.reqFamilyinfopayrecordPayresult, 'ordercode'),
}

const realNameState = member<Records.RealNameState>(at.reqAppRealNamehas, { method: 'GET' })
/**
 * The server may send these two as texts. '0' becomes 0, so that callers can test them for truth.
 */
const withNumbers = numbered('num', 'resnum')

const realname = {
  verify: member<unknown, Records.RealNameVerifyRequest>(at.reqAppRealNameverify),
  // Answers with a copy in which only `result` is replaced; `status`, `code` and the rest stay as
  // they came.
  async get_info() {
    const reply = await realNameState()
    return { ...reply, result: withNumbers(reply.result) }
  },
}

/**
 * Two separate requests: `confirm` does not run `check_status` first, so a caller that needs the
 * check has to make it.
 */
const logoff = {
  check_status: member(at.reqAccountcancelConfirm),
  confirm: member<boolean>(at.reqAccountcancelApply),
}

/** The book shop of the tab bar has a cart of its own. */
const ofThisCart = () => (store.shopType === 'index' ? { type: 2 } : {})

/**
 * Each line in `tmShopCart` names both the cart line, by `id`, and the goods, by `goodsId`.
 */
interface ShopOrder {
  userId?: string
  orderSource: 1
  sendType?: string
  addressId?: string
  orderNote: string
  payType: number
  tmShopCart: { id: string; goodsId: string; amount: number }[]
  couponId?: string
  couponRecId?: string
  activityManagerId?: string
}

const saveGoods = member<unknown, Row>(at.shopSaveGoods)
/**
 * `data` may be null in the reply, so callers cannot count on a list.
 */
const cartLines = member<{ data: CartLine[] | null }, { data: object }>(at.shopCartGoodsList)

const shop = {
  shopGoodsList: member<Records.Page<Goods>, Records.GoodsQuery>(at.shopGoodsList),
  shopClassifyList: member<{ name: string }[], { name?: string }>(at.shopClassifyList),
  /** The id stands in the address and is the body, too. */
  shopProductDetail: (id: string) =>
    member<Goods & { photo?: string[]; detail?: string }, string>(
      `${at.shopProductDetail}?id=${encodeURIComponent(id)}`,
    )(id),
  // For the shop type 'index' this sends `{ data: { type: 2 } }`, otherwise `{ data: {} }`.
  // `shopSaveGoods` adds the same mark, so that goods are saved to the cart that is listed here.
  shopCartGoodsList: () => cartLines({ data: ofThisCart() }),
  /** `amount` is the whole amount. */
  shopSaveGoods: (wish: { userId?: string; goodsId: string; amount: number }) =>
    saveGoods({ ...wish, ...ofThisCart() }),
  shopUpdateGoods: member<
    unknown,
    { id: string; goodsId: string } & ({ amount: number } | { checked: '0' | '1' })
  >(at.shopUpdateGoods),
  shopDelGoods: member<unknown, string[]>(at.shopDelGoods),
  /** `result`: the new order's id. */
  addShopOrder: member<string, ShopOrder>(at.addShopOrder),
  /** `code` 201: nothing has to be paid outside. */
  payShopOrder: member<{ payData: Row } | null, { orderId: string; payMode: number }>(at.payShopOrder),
  // The id is joined straight onto the endpoint, without a parameter name, so the endpoint's text
  // has to end where the id belongs. Escaping keeps a slash or & in it from changing the address.
  payShopOrderDetails: (id: string) =>
    member<{ id: string; payStatus: number }>(at.payShopOrderDetails + encodeURIComponent(id))(),
}

/** The most used operations, each for the signed-in family. */
export const api = { common, familyphone, videomeeting, remit, realname, logoff, shop }
