import { reactive, toRef, watch } from 'vue'
import { givenUp } from '@/core/notices'
import { askResult, endpointTable, failingWith } from '@/core/server'
import { type PhotoPlacement, type PostcardTemplate, store } from '@/core/store'
import { dropFile, keepFile, keptFile } from '@/platform/keptFiles'
import { asBase64Upload } from '@/ui'

/** Where a card lies in the store: a new one outlives its pages and the app. */
const fields = {
  new: {
    template: 'postcardTemplate',
    text: 'postcardText',
    signature: 'postcardName',
    photo: 'postPositiveImage',
    photoUrl: 'postCardImageUrl',
    placement: 'postImage',
    front: 'postcardLocalImage',
    back: 'postcardLocalBackImage',
  },
  ordered: {
    template: 'modPostcardTemplate',
    text: 'modPostcardText',
    signature: 'modPostcardName',
    photo: 'modPostPositiveImage',
    photoUrl: 'modPostCardImageUrl',
    placement: 'modPostImage',
    front: 'modPostcardLocalImage',
    back: 'modPostcardLocalBackImage',
  },
} as const

const cardAt = (at: (typeof fields)[keyof typeof fields]) =>
  reactive({
    template: toRef(store, at.template),
    /** The greeting. */
    text: toRef(store, at.text),
    signature: toRef(store, at.signature),
    photo: toRef(store, at.photo),
    /** Where the server has the photo; empty until it does. */
    photoUrl: toRef(store, at.photoUrl),
    placement: toRef(store, at.placement),
    /** The id of a kept file: this side as it is printed. */
    front: toRef(store, at.front),
    back: toRef(store, at.back),
  })

/** The postcard that is being made, and one that was ordered and is being changed. */
export const newCard = cardAt(fields.new)
export const orderedCard = cardAt(fields.ordered)
export type Postcard = typeof newCard

const filesOf = ({ photo, front, back }: Postcard) => [photo.url, front, back]

const drop = (id: string) =>
  dropFile(id).catch((failure) => console.warn('A picture of a postcard has stayed', failure))

/** A picture stays on the phone while a card names it: not after its order, and not after a sign-out. */
for (const card of [newCard, orderedCard]) {
  watch(
    () => filesOf(card),
    (now, before) => {
      for (const id of before) {
        if (!id || now.includes(id)) continue
        delete store.postcardPaths[id]
        void drop(id)
      }
    },
  )
}

const keepPicture = (file: Blob) => failingWith('图片未能保存，请清理手机空间后重试', keepFile(file))

/** Another photo takes the place of the one before it. */
export async function takePhoto(card: Postcard, file: Blob, placement: PhotoPlacement, photoUrl = '') {
  const { imageWidth, imageHeight } = placement
  const url = await keepPicture(file)
  Object.assign(card, { photo: { url, imageWidth, imageHeight }, photoUrl, placement, front: '' })
}

export const dropPhoto = (card: Postcard) =>
  Object.assign(card, { photo: {}, photoUrl: '', placement: {}, front: '' })

/** Moves the photo in its frame. What was composed before does not show that, and must not be printed. */
export const placePhoto = (card: Postcard, placement: PhotoPlacement) =>
  Object.assign(card, { placement, front: '' })

/**
 * The same one may come with another price, which the checkout asks for: the card, and an order of it, stay as they are.
 * None is given for one that is not sold any more.
 */
export function takeTemplate(card: Postcard, template: Partial<PostcardTemplate>) {
  if (template.templateId === card.template.templateId) return
  // What it suggested, and people have left as it was, need not suit the next one.
  if (card.text === card.template.copyText) card.text = ''
  Object.assign(card, { template, front: '', back: '' })
}

async function areEqual(one: Blob, other: Blob) {
  if (one.size !== other.size) return false
  const [bytes, others] = await Promise.all([one.arrayBuffer(), other.arrayBuffer()])
  const wanted = new Uint8Array(others)
  return new Uint8Array(bytes).every((byte, at) => byte === wanted[at])
}

const shownOn = ({ template, photo, placement, text, signature }: Postcard) =>
  JSON.stringify([template, photo, placement, text, signature])

/**
 * Makes one side as it is printed. An equal one changes nothing, so that the order stays the same, too. When people have
 * changed the card meanwhile, it is given up.
 */
export async function takeSide(card: Postcard, side: 'front' | 'back', compose: () => Promise<Blob>) {
  const composed = shownOn(card)
  const file = await compose()
  const before = card[side] && (await keptFile(card[side]))
  if (before && (await areEqual(before, file))) return
  const id = await keepPicture(file)
  if (shownOn(card) === composed) {
    card[side] = id
    return
  }
  void drop(id)
  throw givenUp
}

interface Stored {
  absolutePath: string
  relativePath: string
}

async function upload(id: string, side: 'front' | 'back') {
  const file = await keptFile(id)
  if (!file) throw { message: '明信片图片已失效，请返回重新制作' }
  const picture = await asBase64Upload(file, `${id}.jpg`)
  return askResult<Stored>(endpointTable.uploadFilePhoto, {
    ...picture,
    type: `emailOrder/postcard/${side}`,
  })
}

/** Sends the photo if the server lacks it. */
export async function uploadPhoto(card: Postcard) {
  const { url } = card.photo
  if (!url || card.photoUrl) return
  const { absolutePath } = await upload(url, 'front')
  // People may have taken another one meanwhile, and an address that an order has must stay.
  if (card.photo.url === url) card.photoUrl ||= absolutePath
}

/** Sends what the server lacks of the card. What has arrived keeps its address, so that a second try is the same order. */
export async function uploadCard(card: Postcard) {
  await uploadPhoto(card)
  for (const side of ['front', 'back'] as const) {
    const id = card[side]
    if (store.postcardPaths[id]) continue
    const { relativePath } = await upload(id, side)
    // An earlier try that people have stopped waiting for may have ended meanwhile, and be what an order names.
    if (card[side] === id) store.postcardPaths[id] ??= relativePath
  }
}

/** How an order says what is printed; whole once `uploadCard` has ended. */
export const printedFields = ({ template, text, signature, photoUrl, placement, front, back }: Postcard) => ({
  checkAgreement: 1,
  orderType: 2,
  orderSource: 1,
  postcardImg: photoUrl,
  pdfUrl: store.postcardPaths[back],
  tmEmailOrderContent: { emailContent: text, emailAllContent: signature },
  tmEmailOrderPhotoList: [{ photoUrl: store.postcardPaths[front] }],
  /** With this the front is built again when the ordered card is changed. */
  params: JSON.stringify({ postcardTemplate: template, postImage: placement, postcardImg: photoUrl }),
})

/** The change of an ordered card is over. */
export function endChange() {
  store.mailOldSave = store.modPostcardOrder = {}
  clearCard(orderedCard)
}

export function clearCard(card: Postcard) {
  dropPhoto(card)
  Object.assign(card, { template: {}, text: '', signature: '', back: '' })
  if (card === newCard) store.isPostcardSigned = false
}
