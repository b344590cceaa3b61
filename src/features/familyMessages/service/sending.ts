import { watch } from 'vue'
import { isSoonAfter, sendOnce } from '@/core/sending'
import { askAccepted, askResult, askRows, endpointTable, type Failure } from '@/core/server'
import { draftForFamily, keptForFamily, type MessageDraft, store } from '@/core/store'
import { asBase64 } from '@/platform/base64'
import { dropFile, keptFile } from '@/platform/keptFiles'
import { compressImage } from '@/platform/photos'
import type { DefaultUnit } from './defaultUnit'
import { type MessageKind, messageKindOf } from './kinds'
import { type FamilyMessage, isClosed, isPayable, messageFrom } from './message'
import { priceOf } from './terms'

/** A message as the family has written it, ready to be sent. */
export interface MessageWish {
  messageMode: MessageKind['messageMode']
  syoufk: string
  /** The inmate. */
  perinfoCode: string
  perinfoName: string
  jqId?: string
  /** Who of the family has written it. */
  contactId: string
  theSenderName: string
  content?: string
  /** The ids of kept files: as text they would not fit into the phone's storage. */
  photos?: string[]
  /** The address of the uploaded video. */
  video?: string
  duration?: string
}

/** Tells apart what has been written to the same person. */
export function nameOfWish({ messageMode, perinfoName, content = '' }: MessageWish) {
  const beginning = content.length > 10 ? `${content.slice(0, 10)}…` : content
  return `给${perinfoName}的${messageKindOf(messageMode)?.word}${beginning && `“${beginning}”`}`
}

/** What a checkout adds. */
interface MessageCoupon {
  couponId: string
  couponRecId?: string
}

/** A photo gets no more pixels than this. */
const mostPixels = 4_000_000
/** Along its longer side it keeps as many as this, where it has them: a small photo takes few bytes in any case. */
const fewestAcross = 800

/**
 * As the screen inside gets it. With half the width and height and a quality of 50, a photo takes as many bytes as whole
 * with a quality of 10, and faces have no blocks and false colours.
 */
const compress = (photo: Blob) =>
  compressImage(photo, 50, ({ naturalWidth: width, naturalHeight: height }) =>
    Math.min(Math.max(0.5, fewestAcross / Math.max(width, height)), Math.sqrt(mostPixels / (width * height))),
  )

async function photoText(id: string, at: number) {
  try {
    const photo = await keptFile(id)
    if (!photo) throw new Error('It is gone')
    return `data:image/jpeg;base64,${await asBase64(await compress(photo))}`
  } catch (failure) {
    console.warn('A photo cannot be read', failure)
    // As sure as a refusal: nothing has been sent.
    throw { status: 0, message: `第${at + 1}张照片无法读取，请删除后重新选择` } satisfies Failure
  }
}

/** One after the other: nine large photos at once take more memory than a cheap phone has. */
async function photoTexts(ids: string[]) {
  const texts: string[] = []
  for (const [at, id] of ids.entries()) texts.push(await photoText(id, at))
  return texts
}

/** Answers the id of the message, where the service tells it: there it waits for its payment. */
export async function sendMessage({ photos, ...wish }: MessageWish, coupon?: MessageCoupon, ask = askResult) {
  const photoList = photos && (await photoTexts(photos))
  const message = { type: '1', familyUser: store.familyinfo.id, ...wish, photoList, ...coupon }
  const { messageMode } = wish
  const id = await ask<string | null>(endpointTable.send_essage, {
    ...message,
    messageMode: `${messageMode}`,
  })
  return id ? String(id) : undefined
}

/** What is closed can be sent again. */
const isMadeFrom = (wish: MessageWish, found: FamilyMessage) =>
  !isClosed(found) &&
  found.perinfoCode === wish.perinfoCode &&
  (wish.content === undefined || found.content === wish.content) &&
  (wish.video === undefined || found.video === wish.video) &&
  (wish.photos === undefined || found.photoList.length === wish.photos.length)

/** The messages on the server that an unanswered sending may have made, the newest first. */
export async function findSent({ at, wish }: { at: number; wish: MessageWish }) {
  const { syoufk, messageMode } = wish
  const query = { syoufk, messageMode, type: 1, pageNo: 1, pageSize: 10 }
  const found = await askRows<FamilyMessage>(endpointTable.page_query, query)
  return found.map(messageFrom).filter((one) => isSoonAfter({ at }, one.sendTime) && isMadeFrom(wish, one))
}

/** For a message that costs nothing at the moment it is sent. */
export const messageSending = sendOnce<{ wish: MessageWish; isPaidEach: boolean }, { messageId?: string }>({
  name: 'familyMessage',
  async send({ wish, isPaidEach }) {
    // Only for letters and photos that are free or under a plan the service promises a `status`.
    const ask = isPaidEach || wish.video ? askResult : askAccepted
    return { messageId: await sendMessage(wish, undefined, ask) }
  },
  find: findSent,
  idOf: ({ messageId }) => messageId,
  mayRecur: true,
  forget: ({ wish }) => forgetDraft(wish),
})

/**
 * Whether it goes without a payment: where nothing is charged, a plan is held, or the unit settles it by itself, which it
 * does for no video and no reply.
 */
export const goesAtOnce = ({ data, tag }: DefaultUnit, { name }: MessageKind, isReply = false) =>
  tag.type !== '3' || (name !== 'video' && !isReply && ['1', '3'].includes(String(data?.payMode)))

/** With a `messageId` it has been sent. `heard`: what people know of its payment, "unsure" when nobody could tell. */
export type HeldMessage = MessageWish & { messageId?: string; heard?: 'unsure' | 'unpaid' }

/** The message that waits on the phone until people pay for it, or put that off; "earlierMessage" is one before it. */
export const heldMessage = (name: MessageKind['heldAs'] | 'earlierMessage' = 'accordTimePay') =>
  keptForFamily<HeldMessage>(name)

/** A letter to one prison is not for another; it waits until people write to that one again. */
export const halfWritten = (syoufk = '') => draftForFamily<string>(`halfWrittenLetter-${syoufk}`)

/** Replies that are being written, each under the name that its page gives to whom it answers. */
export const keptReplies = () => draftForFamily<Partial<Record<string, MessageDraft>>>('familyMessageReplies')

function forgetReply({ perinfoCode, content }: MessageWish) {
  const kept = keptReplies()
  const others = Object.entries(kept.read() ?? {}).filter(
    ([, reply]) => reply?.gCode !== perinfoCode || reply.content !== content,
  )
  kept.write(Object.fromEntries(others))
}

/**
 * A message is on the server: what it was made from goes. A half-written letter stays when photos were sent, and so does
 * what has been addressed to somebody else since.
 */
export function forgetDraft(sent: MessageWish) {
  const { messageMode, syoufk, perinfoCode, content, photos = [], video } = sent
  if (messageMode === 1) forgetReply(sent)
  if (halfWritten(syoufk).read() === content) halfWritten(syoufk).remove()
  const draft = store.remarks_history
  if (draft.syoufk !== syoufk || draft.gCode !== perinfoCode) return
  if (video && draft.video === video) Object.assign(draft, { video: '', duration: '' })
  if (messageMode === 1 && draft.content === content) store.clear_remarks_history('letter')
  if (photos.length) draft.photos = draft.photos?.filter((id) => !photos.includes(id))
}

const filesOf = ({ photos = [], recording }: MessageDraft) => [...photos, ...(recording ? [recording] : [])]

/** A photo or recording stays on the phone only while what people write names it, also while another family uses it. */
export const dropUnnamed = (written: () => MessageDraft) =>
  watch(
    [() => filesOf(written()), () => store.familyinfo.id] as const,
    ([now, family], [before, familyBefore]) => {
      if (family !== familyBefore) return
      const unused = before.filter((id) => !now.includes(id))
      for (const id of unused) dropFile(id).catch((failure) => console.warn('A file has stayed', failure))
    },
  )
dropUnnamed(() => store.remarks_history)

/** One message with its order, read anew. */
export async function readMessage(messageId: string) {
  const found = await askResult<FamilyMessage | null>(endpointTable.familyemail_detail, { messageId })
  if (!found) throw { message: '未查询到该家信' } satisfies Failure
  return messageFrom(found)
}

/** The same, also with its price while it waits to be paid. */
export async function readUnpaid(messageId: string): Promise<FamilyMessage> {
  const message = await readMessage(messageId)
  return isPayable(message) ? { ...message, originalPrice: await priceOf(message) } : message
}
