import { entitiesToUtf16, utf16toEntities } from '@/core/format'
import { askAccepted, askRows, endpointTable, isRefusal, isRefusedByCode, rowsOf } from '@/core/server'
import type { LetterTemplate, TextPackage } from '@/core/store'
import { isSame } from '@/features/money/payment'
import { letterMarkup } from '@/features/post/letters'
import { withNumbers } from '../numbers'
import type { OrderKey } from '../postOrder'
import { type Collection, collectionMarkup } from './collection'

interface Picture {
  /** The one to send; the other shows it. */
  photoUrl: string
}

/** A letter that has been ordered, with what was bought for it. */
export interface PlacedMail {
  id: string
  /** 0 typed, 1 photographed pages, 2 copied out with a pen. */
  orderWrite: 0 | 1 | 2
  tmEmailOrderPhotoVoList: (Picture & { absImgUrl?: string })[]
  photoNum: number
  tmEmailOrderResource: (Picture & { absPhotoUrl?: string })[]
  writePhotoNum: number
  /** Besides the text, a postcard's signature. */
  tmEmailOrderContent: { emailContent: string; emailAllContent?: string }
  /** How long its text may be. */
  contentNum: number
  tmEmailTemplateVo?: Partial<LetterTemplate> | null
  /** Where the answers go, if the service receives them for the family. */
  tmEmailOrderCollection?: Collection | null
  emailPhotoId?: string
  emailTextId?: string
  emailTemplateId?: string
  payMode?: number | string
  /** What the front of a postcard is made of. */
  params?: string
}

export const isPhotographed = ({ orderWrite }: PlacedMail) => orderWrite === 1

/** A letter or a postcard as it stands at the service, with its emoji. */
export async function readPlacedMail({ id, orderType }: OrderKey): Promise<PlacedMail> {
  const answer = await askAccepted<PlacedMail | null>(endpointTable.AllModOrderDetails, { orderType, id })
  if (!answer) throw { status: 0, message: '未查询到该订单' }
  const found = withNumbers(answer)
  const { emailContent, emailAllContent } = found.tmEmailOrderContent ?? {}
  return {
    ...found,
    id,
    tmEmailOrderPhotoVoList: rowsOf(found.tmEmailOrderPhotoVoList),
    tmEmailOrderResource: rowsOf(found.tmEmailOrderResource),
    tmEmailOrderContent: {
      emailContent: entitiesToUtf16(emailContent),
      emailAllContent: entitiesToUtf16(emailAllContent),
    },
  }
}

/**
 * The same right before a change of it is sent. Of what is in print the service may tell nothing any more: its answer to
 * the change then says that it is too late.
 */
export const readBeforeChange = (key: OrderKey) =>
  readPlacedMail(key).catch((failure) => {
    if (isRefusal(failure) && !isRefusedByCode(failure)) return undefined
    throw failure
  })

/** The text must not get so short that a smaller package would do. */
export async function shortestText({ orderWrite, contentNum }: PlacedMail) {
  const wish = { status: '1', type: orderWrite === 2 ? '1' : '0' }
  const packages = (await askRows<TextPackage>(endpointTable.mailtextlist, wish)).map(withNumbers)
  const rank = packages.find(({ textNumber }) => textNumber === contentNum)?.idx ?? 1
  return packages.find(({ idx }) => idx === rank - 1)?.textNumber ?? 1
}

function contentOf(letter: PlacedMail, note: string) {
  if (isPhotographed(letter)) {
    const words = `${letter.tmEmailOrderResource.length}张手写信`
    return { emailContent: words, emailAllContent: words }
  }
  const { emailContent } = letter.tmEmailOrderContent
  const below = collectionMarkup(letter.tmEmailOrderCollection, note)
  return {
    emailContent: utf16toEntities(emailContent),
    emailAllContent: letterMarkup(emailContent, letter.tmEmailTemplateVo ?? {}, below),
  }
}

/** Sends what is to be printed; all else stays as it was ordered. */
export const sendChange = (order: Partial<PlacedMail>, printed: object) =>
  askAccepted(endpointTable.mail_mod_dtl, {
    id: order.id,
    payMode: order.payMode,
    emailPhotoId: order.emailPhotoId,
    emailTextId: order.emailTextId,
    emailTemplateId: order.emailTemplateId,
    tmEmailOrderResource: order.tmEmailOrderResource,
    ...printed,
    orderType: 2,
    orderSource: 1,
    checkAgreement: '1',
  })

/** `note` says how the service receives answers, where it does. */
export const sendLetter = (letter: PlacedMail, note: string) =>
  sendChange(letter, {
    tmEmailOrderContent: contentOf(letter, note),
    tmEmailOrderPhotoList: letter.tmEmailOrderPhotoVoList,
  })

const changeable = ['tmEmailOrderContent', 'tmEmailOrderPhotoVoList', 'tmEmailOrderResource'] as const

/** What people have changed in a letter since it was `opened`. */
export const changedIn = (here: PlacedMail, opened: Partial<PlacedMail>) =>
  changeable.filter((part) => !isSame(here[part], opened[part]))

/** The letter as it is by now, with what people have changed in it here: the rest may be another phone's change. */
export function withChanges(here: PlacedMail, opened: Partial<PlacedMail>, now: PlacedMail): PlacedMail {
  const changed = changedIn(here, opened)
  const untouched = changeable.filter((part) => !changed.includes(part))
  return { ...here, ...Object.fromEntries(untouched.map((part) => [part, now[part]])) }
}

const parts = ({ tmEmailOrderContent, tmEmailOrderPhotoVoList, tmEmailOrderResource }: PlacedMail) =>
  JSON.stringify([
    tmEmailOrderContent.emailContent,
    ...[tmEmailOrderPhotoVoList, tmEmailOrderResource].map((list) => list.map(({ photoUrl }) => photoUrl)),
  ])

/** Whether the service has it as it is here. */
export const hasArrived = async (letter: PlacedMail) =>
  parts(await readPlacedMail({ id: letter.id, orderType: 1 })) === parts(letter)
