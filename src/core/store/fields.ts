import { settings } from '@/settings'
import type * as Records from './records'
import type { Row } from './records'

interface Field<T> {
  initial: T
  /** What sign-out sets; without it the field outlives a sign-out. */
  signedOut?: T
  /** Out of sight while another account uses this phone. A sign-out by another phone leaves it as it is. */
  isPersonal?: boolean
  /** Never written down: it is long, changes often and is loaded anew anyway, and each writing enciphers it whole. */
  isInMemory?: boolean
  /** People write it: on a full phone its older text is there after a restart. */
  isDraft?: boolean
}

const reset = <T>(initial: T, signedOut = initial): Field<T> => ({ initial, signedOut })
const kept = <T>(initial: T): Field<T> => ({ initial })
const inMemory = <T>(initial: T): Field<T> => ({ ...reset(initial), isInMemory: true })
const keptForOwner = <T>(initial: T): Field<T> => ({ initial, isPersonal: true })
/** Families share an account, and who signs in on one phone must not end what somebody writes on another. */
const untilOwnSignOut = <T>(initial: T): Field<T> => ({ ...reset(initial), isPersonal: true })
const draft = <T>(field: Field<T>): Field<T> => ({ ...field, isDraft: true })

/**
 * Every value that outlives a page: its type, its first value and what sign-out makes of it. They were agreed on for the
 * whole app at once, with the setters in `index.ts`, so some are here that no page uses, such as `weatherData`.
 *
 * What a phone has kept is as old as its last change. A record there lacks whatever was added to its type since, so an
 * added field is optional, and whoever reads it says what its absence means. The same holds for `keptForFamily`.
 */
export const fields = {
  // Account and sign-in
  familyinfo: reset<Records.FamilyInfo>({}),
  userinfo: reset<Records.UserInfo>({}),
  familyphone: reset(''),
  familyname: reset(''),
  pwd: reset(''),
  password: reset(''),
  /** The server no longer takes the stored number and password, so that no visit rings. */
  areCredentialsOld: reset(false),
  /** The id of a kept file: the face photo on its way to the verification. */
  faceImage: reset(''),
  registerImage: reset(''),
  isConfirm: reset(false),
  clientInfo: kept<{ clientid?: string }>({}),
  isNewRegister: reset(false),
  communityDuration: reset<Records.UsageRecord | null>(null, {}),
  followerList: keptForOwner<Row[]>([]),
  /** The account that signed in last, still known after its sign-out. */
  lastFamilyId: kept(''),
  /** By family id: the address that the server was given for pushes to this phone, until it is withdrawn. */
  pushAddresses: kept<Record<string, string>>({}),

  // Settings and facts about the phone
  versionName: kept<string | null>(null),
  ywlogin: kept<'no' | 'ing' | 'yes'>('no'),
  fontSize: kept(28),
  thisLocation: kept<Records.Location>({}),
  /** By region, as the server groups them. */
  allProvince: kept<Record<string, Records.Province[] | null> | null>(null),
  activeProvince: reset<Partial<Records.Province>>({}),
  detailAddress: kept(''),
  detailAddress2: kept<Records.LocatedAddress>({}),
  relations: kept(['配偶', '父母', '子女', '(外)祖父母', '兄弟姐妹', '监护人', '其他']),
  videoTelephone: kept(settings.videoTelephone),
  promiseStatus: reset({ contacts: true, overlays: true, battery: true }),
  isWxExist: kept(true),
  isAliPayExist: kept(true),
  isDouYin: kept(true),
  hasHomeShop: reset(false),
  hasShop: reset(false),
  /** The page shown last belongs to the community and its user is signed in there. */
  isInCommunity: reset(false),
  /** Feedback that is being written, or is not known to have arrived. */
  unsentFeedback: draft(reset<{ text_value?: string; contact?: string; photo_url?: string[] }>({})),

  // Home, its guides and pop-ups
  /** Home has not been open on this phone yet. Pushes are let in from its next start on. */
  ifguide: kept(true),
  /** Home may remind of a low balance. Nothing turns that off. */
  if_Arrears: kept(true),
  /** The advert is due when home starts next, as after each time in the background. */
  advertFlag: kept(true),
  /** The pictures of the first start are due. */
  leadingFlag: kept(true),
  /** Home may show its advert and offers. What people tap after a call turns both off for home's next start. */
  qdpop: reset(true),
  /** Home may ask for the agreement to be called, which the family has not given there yet. */
  sx_xy: keptForOwner(true),
  /** By marketing pop-up: the date on which it was shown last; from earlier versions only the day of the month. */
  methodtx: reset<Record<string, string | number>>({}),
  /** The server's words about a low balance; empty while there is enough. */
  isRemind_pay: reset(''),
  /** No guide has been closed on this phone yet. After the first one home looks for coupons. */
  redEnveBool: kept(true),

  // The same, used by no page
  direct: kept(true),
  isGuide: kept(true),
  advertImg: kept<string | Row>(''),
  act_zx_item: reset(0),
  phoneAgree: keptForOwner<string | undefined>(undefined),
  weatherData: reset<Row[]>([]),

  // Visits and meetings
  syoufk: reset(''),
  selectPerinfo: reset<Records.Inmate>({}),
  meetingFamily: reset<Records.Visitor[]>([]),
  selectfamilyInfo: reset<Records.Visitor[]>([]),
  selectfollowman: reset<Records.Visitor[]>([]),
  video_meeting_limit: reset(''),
  meetingPerinfo: reset<Records.Inmate & Row>({}),
  meetingUnit: reset<Row>({}),
  long_meeting_url: reset(''),
  /** The unit that a chooser hands back: always the record itself, whichever flow chose it. */
  querySyou: reset<Records.Unit | ''>(''),
  search_longmeeting_url: reset<{ url?: string; name?: string }>({ url: '', name: '' }, {}),
  indexState: reset(false),
  lsyyOu: keptForOwner<Partial<Records.LawyersPrison>>({}),
  ls_order: keptForOwner<Partial<Records.LegalVisitor>>({}),
  ls_peers: keptForOwner<Records.LegalVisitor[]>([]),
  perinfo: reset<Records.Inmate[]>([]),
  location_meeting_syou: reset(''),
  location_meetting_peo: reset<Row>({}),

  // Money, family phone and reception by the wardens
  remit_syou: reset(''),
  perinfonews: reset<Records.Recipient[]>([]),
  to_money_perinfo: reset<Partial<Records.Recipient>>({}),
  selectedCoupon: keptForOwner<Row>({}),
  /** The payment in flight, and beside it its service, its status page and what it pays. */
  hzfcode: reset(''),
  hzfpage: reset<{ kind?: string; route?: string; price?: number; wish?: object }>({}),
  depositOrder: reset<Row>({}),
  syoufkSelected: reset(''),
  wardenList: keptForOwner<Records.Warden | ''>(''),
  wardenReserveId: keptForOwner(''),
  /** "下次不再显示" was ticked, on the notice of the prison mailbox or of a reception by the wardens. */
  ischecked: keptForOwner(false),

  // Letters
  mailtext: draft(untilOwnSignOut('')),
  mailtext_meal: untilOwnSignOut<Partial<Records.TextPackage>>({}),
  isPenOrLine: keptForOwner<'' | 'line' | 'pen'>(''),
  orderWrite: untilOwnSignOut<'' | 'text' | 'photo'>(''),
  mailpiclist: untilOwnSignOut<Records.LetterPhoto[]>([]),
  mailpic_specs: untilOwnSignOut<Partial<Records.PaperGrade>>({}),
  mailpic_meal: untilOwnSignOut<Partial<Records.PhotoPackage>>({}),
  standard_meal: untilOwnSignOut<Partial<Records.PhotoPackage>>({}),
  writepiclisturl: untilOwnSignOut<Records.LetterPhoto[]>([]),
  write_meal: untilOwnSignOut<Partial<Records.PhotoPackage>>({}),
  write_standard_meal: untilOwnSignOut<Partial<Records.PhotoPackage>>({}),
  model_type: untilOwnSignOut<Partial<Records.TemplateType>>({}),
  actmailmodel: untilOwnSignOut<Partial<Records.LetterTemplate>>({}),
  prevent_text: untilOwnSignOut(''),
  prevent_text_to: untilOwnSignOut(''),
  mailCollectionData: reset<Row>({}),
  actaddress: reset<Records.Address>({}),
  mailOldSave: reset<Row>({}),
  letterFirstAdvertising: reset<Row>({}),

  // Postcards
  postcardTemplate: reset<Partial<Records.PostcardTemplate>>({}),
  postcardText: draft(reset('')),
  postcardName: draft(reset('')),
  /** It has had a signature, which people may have removed. */
  isPostcardSigned: reset(false),
  postPositiveImage: reset<Partial<Records.PostcardPhoto>>({}),
  postImage: reset<Partial<Records.PhotoPlacement>>({}),
  postCardImageUrl: reset(''),
  postcardLocalImage: reset(''),
  postcardLocalBackImage: reset(''),
  /** What `mailOldSave` was when the change of this card began: that of a letter may begin on top of it. */
  modPostcardOrder: reset<Row>({}),
  modPostcardTemplate: keptForOwner<Partial<Records.PostcardTemplate>>({}),
  modPostcardText: draft(keptForOwner('')),
  modPostcardName: draft(keptForOwner('')),
  modPostPositiveImage: reset<Partial<Records.PostcardPhoto>>({}),
  modPostImage: keptForOwner<Partial<Records.PhotoPlacement>>({}),
  modPostCardImageUrl: reset(''),
  modPostcardLocalImage: reset(''),
  modPostcardLocalBackImage: reset(''),
  /** By the id of a kept file: where the server has it. */
  postcardPaths: reset<Record<string, string>>({}),

  // Shop
  cartList: inMemory<Records.CartLine[]>([]),
  productsList: inMemory<Records.GoodsGroup[]>([]),
  oldProductsList: inMemory<Records.Goods[]>([]),
  classifyList: inMemory<{ name: string }[]>([]),
  activityInfo: reset<Row>({}),
  windowHeightData: reset<{ swiperHeader?: number; cartTab?: number }>({}),
  selectPorducts: reset<Records.CartChoice>({ list: [], total: {} }),
  amendOrderData: reset<Row>({}),
  shopType: kept(''),
  backFromShopDetail: reset(false),

  // Family messages
  familyemail_perinfo_news: reset<Partial<Records.MessageRecipient>>({}),
  actsendman: reset<Records.MessageSender[]>([]),
  sendman_news: reset<Records.MessageSender>({}),
  remarks_history: draft(keptForOwner<Records.MessageDraft>({})),
  sendWords: kept(200),
  videoDuration: kept(180),
  imageNum: kept<number | undefined>(undefined),

  // Countdown days and their calendar
  reduceDayObject: reset<Row[]>([]),
  reduceDaysNumber: reset(0),
  editCountDownData: reset<Row>({}),
  calendarHavaData: reset<Row[]>([]),
  calendarHeight: reset(0),
  /** The activity of the daily sign-in, as the icon that leads there has found it. */
  siginList: { ...kept<Partial<Records.SignActivity>>({}), isInMemory: true },
}

export type FieldName = keyof typeof fields
export type StoreFields = { [N in FieldName]: (typeof fields)[N]['initial'] }

export const fieldNames = Object.keys(fields) as FieldName[]
