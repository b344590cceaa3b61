import type { Page } from '@playwright/test'
import type { Route } from '../../src/core/pages'
import { pickInAlbum } from '../family/photoSteps'
import type { App } from '../support/app'

export const cardPages = {
  notice: 'pages/postcard/postcard_explain/postcard_explain',
  front: 'pages/postcard/postcard_img/postcard_img',
  templates: 'pages/postcard/postcard_template/postcard_template',
  back: 'pages/postcard/postcard_back/postcard_back',
  changedFront: 'pages/postcard/postcard_img/mod_postcard_img',
  changedBack: 'pages/postcard/postcard_back/mod_postcard_back',
} as const satisfies Record<string, Route>

export async function beginCard(app: App) {
  await app.open(cardPages.notice)
  await app.top.getByText('我已同意').click()
  await app.tap('开始制作')
  await app.isAt(cardPages.front)
}

/** Chooses a photo of these colours, a quarter each, row by row; people have still to answer the cropper. */
export async function pickPhoto(app: App, page: Page, width: number, height: number, colours: string[]) {
  const photo = await page.evaluate(
    ([across, down, quarters]) => {
      const canvas = document.createElement('canvas')
      Object.assign(canvas, { width: across, height: down })
      const pen = canvas.getContext('2d')!
      quarters.forEach((colour, at) => {
        pen.fillStyle = colour
        pen.fillRect((at % 2) * (across / 2), Math.floor(at / 2) * (down / 2), across / 2, down / 2)
      })
      return canvas.toDataURL().split(',')[1]!
    },
    [width, height, colours] as const,
  )
  await app.tap('更换图片')
  const buffer = Buffer.from(photo, 'base64')
  await pickInAlbum(page, { name: 'photo.png', mimeType: 'image/png', buffer })
}

export const inCropper = (page: Page, button: '确定' | '取消') =>
  page.getByRole('dialog', { name: '裁剪照片' }).getByRole('button', { name: button }).click()

export const cardPhoto = (app: App) => app.top.getByAltText('照片', { exact: true })

export async function chooseCardTemplate(app: App, name: string) {
  await app.isAt(cardPages.templates)
  await app.top.getByRole('button', { name }).click()
  await app.tap('确定')
}

type Places = readonly (readonly [x: number, y: number])[]

/** Those sides of cards that the phone keeps as they are printed, as addresses. */
const printedSides = (page: Page) =>
  page.evaluate(async () => {
    const files = await new Promise<Blob[]>((done, fail) => {
      const opening = indexedDB.open('kept-files')
      opening.onerror = () => fail(opening.error)
      opening.onsuccess = () => {
        const reading = opening.result.transaction('files').objectStore('files').getAll()
        reading.onsuccess = () => done(reading.result)
        opening.result.close()
      }
    })
    const pictures = files.map((file) => Object.assign(new Image(), { src: URL.createObjectURL(file) }))
    await Promise.all(pictures.map((picture) => picture.decode()))
    return pictures
      .filter(({ naturalWidth, naturalHeight }) => naturalWidth === 979 && naturalHeight === 1584)
      .map(({ src }) => src)
  })

/** Red, green and blue at these places of a picture that is as large as a printed card. */
const coloursOf = (page: Page, address: string, places: Places) =>
  page.evaluate(
    async ([from, wanted]) => {
      const picture = Object.assign(new Image(), { src: from })
      await picture.decode()
      const canvas = document.createElement('canvas')
      Object.assign(canvas, { width: 979, height: 1584 })
      const pen = canvas.getContext('2d')!
      pen.drawImage(picture, 0, 0, 979, 1584)
      return wanted.map(([x, y]) => [...pen.getImageData(x, y, 1, 1).data.slice(0, 3)])
    },
    [address, places] as const,
  )

/** The colours of the only printed side that the phone keeps, such as "255,0,0". */
export async function printedColours(page: Page, places: Places) {
  const [side, ...others] = await printedSides(page)
  if (!side || others.length) return [`${side ? others.length + 1 : 0} sides`]
  // A JPEG comes close to the colours that were drawn.
  const colours = await coloursOf(page, side, places)
  return colours.map((colour) => colour.map((part) => Math.round(part / 51) * 51).join())
}

/** How far two pictures of a printed card are from each other, at most: 0 the same, 255 another one. */
export async function differenceBetween(page: Page, address: string, another: string) {
  const places = Array.from(
    { length: 60 },
    (_, at) => [80 + (at % 6) * 160, 80 + Math.floor(at / 6) * 150] as const,
  )
  const [one, other] = [await coloursOf(page, address, places), await coloursOf(page, another, places)]
  return Math.max(...one.flat().map((part, at) => Math.abs(part - other.flat()[at]!)))
}

/** The same for the only printed side that the phone keeps. */
export async function differenceFrom(page: Page, address: string) {
  const [side] = await printedSides(page)
  return differenceBetween(page, side!, address)
}
