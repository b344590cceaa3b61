import type { Row, Visitor } from '@/core/store'

export type { Province } from '@/core/store'

type PayMode = 'prePayment' | 'postPayment' | 'deposit'

/** A page of a list. */
export interface Page<T = Row> {
  data: T[]
  count?: number
  pageCount?: number
}

export interface Rows<T = Row> {
  rows: T[]
}

/** A unit whose family phone is linked to the family's number. */
export interface LinkedUnit {
  syoufk: string
  syouname: string
  payMode: PayMode
  depositAmount?: number
}

export interface UnitSettings {
  payMode: PayMode
  depositAmount?: number
  depositRefundType?: string
  depositDrawTime?: string | number
}

/** What a unit offers to this family. */
export interface UnitOpenStatus {
  /** "0": closed to this family; `info` says why. */
  status?: string
  info?: string
  /** "Y" open, "W" under review, anything else not open. */
  isopen: string
  /** "N": takes no documents. */
  isupload: string
  /** On-site visits: "N" not open, "S" paused. */
  islocal: string
  unrelatedIsopen: string
  arraignIsopen: string
  courtIsopen: string
  /** "KIN_POLICE": relatives and others apply in different ways. */
  familyCheckWay?: string
  relationTip?: string
}

export interface NearUnit extends Row {
  syoufk: string
  syouname: string
  address?: string
  /** Kilometres. */
  distance?: number
}

/** A unit that has a service open; `syouid` and `syouname` repeat `syoufk` and `name` for the unit pickers. */
export interface OpenedUnit extends Row {
  syoufk: string
  name: string
  syouid: string
  syouname: string
}

export interface Notice {
  id?: string
  title: string
  /** Rich text. */
  content: string
  /** "Y" for the one in force. */
  status?: string
  cretime?: string
}

export interface Tip {
  id?: string
  title?: string
  content?: string
}

export interface RealNameVerifyRequest {
  name: string
  idcard: string
  /** With an identity card only. */
  phone?: string
  /** The address of the face photo. */
  photo: string
  verifySource: 'idcard' | 'hkTraffic' | 'taiwan'
}

export interface RealNameState {
  /** 0: not real-named. */
  num: number
  /** Changes of the face photo that are left. */
  resnum: number
}

/** An application to be accepted as an inmate's family. */
export interface FamilyVerifyRecord {
  syoufk: string
  syoufkname: string
  /** The family's id. */
  creuser: string
  name: string
  idcard: string
  phone: string
  relation: string
  relationType?: 'relate' | 'unrelate'
  area: string
  address: string
  perinfoname: string
  perinfoidcard: string
  perinfotype: string
  /** "1" mainland, "2" Hong Kong, Macau and Taiwan. */
  datatype: string
  idcardhead: string
  idcardtail: string
  /** Photos that prove the relation. */
  datainfo: { photo: string; note: string; type: 'booklet' | 'marry' | 'phone' | 'other' }[]
  /** The applicant's own picture. */
  photo?: string
  birth?: string
  hktTraffic?: string
}

export interface FamilyVerifyRow extends FamilyVerifyRecord {
  id: string
  /** W under review, Y accepted, N refused, Q cancelled, O expired, C sent back. */
  result: string
  checkreason?: string
  cretime: number
  syoutype: string
  syouname: string
}

/** With `code` 1003 or 1004 the unit is open and some money goes back. */
export interface Opened {
  refundRemark?: string
  isAppoint?: string
}

/** A booking of a video visit, an on-site visit or official business. */
export interface AppointmentRecord {
  id: string
  syoufk: string
  /** The unit's name. */
  syouName?: string
  percode?: string
  perinfoname: string
  /** YYYY-MM-DD HH:mm */
  appointdate?: string
  /** When it was made, YYYY-MM-DD HH:mm:ss. */
  cretime: string
  /** W under review, Y accepted, N refused, C sent back, H signed in at the unit, Q cancelled, O expired. */
  status: string
  /** What the unit answered. */
  result?: string | null
  /** Why it was cancelled. */
  note?: string | null
  /** Set for an accepted one that can no longer be cancelled. */
  isExpired?: unknown
  payMode?: PayMode
  /** "N" while the deposit is unpaid. */
  depositPayStatus?: string
  depositAmount?: number
  familyinfoList?: Visitor[] | null
  /** On site only; `photo` is a list in a text. */
  followmanList?: (Visitor & { photo?: string | null })[] | null
  /** Photos that prove who comes, on site only; "nuclein" is a health test. */
  meeterinfoList?: { type: string; photo: string }[] | null
}

export interface RemitOrder {
  hrate?: number
  /** `merOrderId` is the order's code. */
  backdata: Row & { errCode: string; merOrderId: string }
}

export interface StoredFile {
  rows: { status: number; message?: string; result: { absolutePath: string } }[]
}

/** Which goods a shop lists, and in which order. Without page and size it lists all. */
export interface GoodsQuery {
  page: { pageNo: string; pageSize: string }
  data: {
    status: '1'
    parentName: string
    childName: string
    categoryStatus: 'P'
    discount: 'Y'
    goodsSort?: string
  }
}
