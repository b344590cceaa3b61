import type { Priced } from '../format'

/** A record whose fields only its own feature knows. */
// biome-ignore lint/suspicious/noExplicitAny: its fields are read as the server sends them
export type Row = Record<string, any>

/** The signed-in family account. Without `id` nobody is signed in; without `idcard` it is not real-named. */
export interface FamilyInfo {
  id?: string
  phone?: string
  name?: string
  idcard?: string
  photo?: string
  address?: string
  unionId?: string
  /** The linked units. */
  syoufks?: FamilyUnit[]
  syounames?: string
  /** One unit, as some accounts name it. */
  syou?: string
  syoufk?: string
  /** "N" while the family-phone agreement waits to be accepted. */
  phoneAgree?: string
  /** "Y" once the agreement on sending money inside is accepted. */
  ycAgree?: string
  /** As the sign-in has brought it: empty for an account that had none then. */
  password?: string
}

/** A unit as the account itself names it. */
interface FamilyUnit {
  syoufk: string
  syouname?: string
  familyname?: string
}

/** The same person in the community. */
export interface UserInfo {
  communityUserId?: string
  userId?: string
  nickName?: string
  photo?: string
  signature?: string
  expertStatus?: string
  /** 0: none, 1: normal, 2 and 3: frozen, with the reason in `accMessage`. */
  accState?: number
  accMessage?: string
}

export interface Location {
  latitude?: string | number
  longitude?: string | number
  address?: LocatedAddress
  /** Where the phone was when it had that address. */
  addressedAt?: { latitude: number; longitude: number }
}

export interface LocatedAddress {
  country?: string
  province?: string
  city?: string
  district?: string
  street?: string
  streetNum?: string
  poiName?: string
  cityCode?: string
}

export interface Province {
  name: string
  mapid: string
}

/** A prison, rehabilitation centre or detention centre as the unit choosers list it. */
export interface Unit {
  syouid: string
  syouname: string
  address?: string
  distance?: string | number
  reminder?: string
}

export interface Inmate {
  id?: string
  code?: string
  name?: string
  syoufk?: string
  syouid?: string
  syouname?: string
}

/** An inmate to whom the family can send money. */
export interface Recipient {
  /** At the unit. */
  id: string
  name: string
  code?: string
  /** The unit's name. */
  syou?: string
  relation?: string
  avatar?: string
  balance?: number | string
  /** The most that can be paid in now, in yuan. */
  amount: number | string
}

/** A family member who may join a visit. */
export interface Visitor {
  id?: string
  name?: string
  idcard?: string
  phone?: string
  relation?: string
  avatar?: string
}

/** The head of a ward, and the inmate there whom the family knows. */
export interface Warden {
  jqzid: string
  jqzname: string
  perinfoid: string
  percode: string
  pername: string
}

/** A prison as the list for lawyers has it. */
export interface LawyersPrison {
  syoufk: string
  name: string
  code: string
  /** Its own server; without one it takes no lawyers. */
  url?: string
}

/** A lawyer, or somebody who comes along. */
export interface LegalVisitor {
  name: string
  cardno: string
  phone: string
  /** Photos of their papers, which only the prison that they were uploaded for can see. */
  files: { url: string; filename: string; syoufk: string }[]
}

/** One of the family. */
export interface MessageSender {
  id?: string
  name?: string
}

/** Somebody inside who gets family messages, and who of the family may write to them. */
export interface MessageRecipient {
  /** Where they are: their number only counts there. */
  syoufk: string
  perinfo: { name: string; code: string; tamselid: string }
  familyinfo: MessageSender[]
}

/** A family message that is being written. */
export interface MessageDraft {
  syoufk?: string
  syouname?: string
  tamselid?: string
  gName?: string
  gCode?: string
  gFamilyinfo?: MessageSender[]
  sName?: string
  sId?: string
  content?: string
  /** The ids of kept files; the addresses of photos that are on the server. */
  photos?: string[]
  /** The id of a kept file, until it is uploaded and has the address `video`. */
  recording?: string
  video?: string
  duration?: string
}

export interface Address {
  id?: string
  inName?: string
  inAddress?: string
  inDetAddress?: string
  inZipCode?: string
  outName?: string
  outAddress?: string
  outDetAddress?: string
  outZipCode?: string
  outPhone?: string
  isDefault?: string | number
}

export interface UsageRecord {
  id?: string
  old?: unknown
  visitTm?: string
  duration?: number
  timeStamp?: number
}

/** Goods on a list of the shop; `amount` says how many of them lie in the cart. */
export interface Goods {
  id: string
  goodsId: string
  name: string
  photoUrl?: string
  price: number
  /** Empty or 0 without a discount. */
  discountPrice?: number | ''
  sales?: number
  /** The most that may be ordered; without it there is no limit. */
  stock?: number
  amount: number
  parentCategory?: string
  childCategory?: string
  isAmend?: boolean
}

export interface CartLine extends Goods {
  allPrice: number
  allDiscountPrice?: number
  additionalPostage?: number
  checked: boolean
  /** 1: on sale. */
  status?: number
}

export interface GoodsGroup {
  parentCategory?: string
  foods: { childCategory?: string; foods: Goods[] }[]
}

export interface CartTotals {
  money: number
  discountCost: number
  totalCount: number
  goodsDiscountCost: number
  discountsPrice: number
  discountsAllPrice: number
  goodsAdditionalPostage: number
}

export interface CartChoice {
  list?: CartLine[]
  selectPorductsListParam?: { id: string; goodsId: string; amount: number }[]
  total?: Partial<CartTotals>
}

/** A photo that the letter service keeps. */
export interface LetterPhoto {
  /** The full address, to show it. */
  photoAbUrl: string
  /** The one to send with an order. */
  photoUrl: string
}

/** Up to `imgNumber` photos, or pages. The one called "更多" is the price of each photo beyond the largest other one. */
export interface PhotoPackage extends Priced {
  title?: string | null
  imgNumber: number
}

/** Up to `textNumber` characters. */
export interface TextPackage extends Priced {
  textNumber: number
  /** Its rank among the others, from 1. */
  idx?: number
}

/** The paper that photos are printed on. */
export interface PaperGrade {
  id: string
  grade: number
  title: string
  trait?: string
  /** A sample. */
  absolutePhotoUrl?: string
}

export interface TemplateType {
  id?: string
  title: string
}

/** Stationery. Its margins and line height are counted in em, its letters in px. */
export interface LetterTemplate extends Priced {
  title: string
  previewImg?: string
  backgroundImg?: string
  brimTop?: number | string
  brimBottom?: number | string
  brimLeft?: number | string
  brimRight?: number | string
  templateColor?: string
  fontSize?: number | string
  rowHeight?: number | string
  /** How often it was used. */
  templateCount?: number
}

/** What a postcard's photo is framed in, and what its back looks like. Amounts are in yuan. */
export interface PostcardTemplate {
  templateId: string
  templateName: string
  /** The frame of an upright photo; also shown where templates are chosen. */
  positiveUrl: string
  /** The frame of a wide one. */
  previewUrl: string
  backgroundUrl: string
  /** Words to begin with. */
  copyText?: string
  cost: number
  /** 0 without a discount. */
  discountCost?: number
  useNum?: number
}

/** The part of a photo that people have cut out, as large as it lies in its frame at first. */
export interface PostcardPhoto {
  /** The id of a kept file. */
  url: string
  imageWidth: number
  imageHeight: number
}

/** How the photo lies in its frame, which is 345 by 213 or 213 by 345 whatever phone it was made on. */
export interface PhotoPlacement {
  bgWidth: number
  bgHeight: number
  /** Before it grows and turns about its centre. */
  left: number
  top: number
  imageWidth: number
  imageHeight: number
  scale: number
  /** In degrees, clockwise. */
  angle: number
  /** 1 / `scale` */
  oScale: number
}

/** While it runs, people earn gold by coming every day. */
export interface SignActivity {
  id: string
  name: string
  /** Behind the top of its page. */
  coverImg?: string
  /** Of the icon that leads there. */
  enterImg?: string
  /** "ON" while it runs. */
  status: string
}
