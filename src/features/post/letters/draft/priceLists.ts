import { endpointTable } from '@/core/server'
import type { LetterTemplate, PhotoPackage, TextPackage } from '@/core/store'
import { askPriced } from '@/features/money/discounts'

/** As the server's lists tell them apart: photos to print, and the pages of a handwritten letter. */
export type PhotoType = '0' | 1

const textTypes = { typed: '0', byPen: '1' }
export type TextWriting = keyof typeof textTypes

/** Photos have a price for each paper. */
export async function photoPackages(type: PhotoType, paper: { grade?: number } = {}) {
  const wish = { type, ...paper, status: 1, imgType: 1 }
  return (await askPriced<PhotoPackage>(endpointTable.getmailbox_pic_price, wish)).rows
}

export async function textPackages(writing: TextWriting) {
  const wish = { type: textTypes[writing], status: '1' }
  return (await askPriced<TextPackage>(endpointTable.mailtextlist, wish)).rows
}

export const templatePage = (pageNo: number, { pageSize = 10, typeName = '' } = {}) =>
  askPriced<LetterTemplate>(endpointTable.getmailbox_models, { pageNo, pageSize, status: 1, typeName })
