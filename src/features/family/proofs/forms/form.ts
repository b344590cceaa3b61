import { isIdCard } from '@/core/format'
import type { FamilyVerifyRecord } from '@/core/server'
import { unitTypeOf, unitTypes } from '@/features/family/units'
import type { DocumentSide } from '@/platform/documentCamera'
import type { Problem } from '@/ui'
import { type Entries, filledProofs, type PhotoName, withoutBlanks } from '../entries'

export interface PhotoPlace {
  name: PhotoName
  label: string
  /** Photographed by the camera for documents. */
  side?: DocumentSide
  /** The number of the server's sample; a place that has one also shows a sketch. */
  sample?: number
  isRequired?: boolean
}

export interface PhotoGroup {
  title: string
  /** May hold markup. */
  note?: string
  places: PhotoPlace[]
}

interface InmateWords {
  title: string
  nameLabel: string
  kindLabel: string
  /** The option and the field for the unit's own number. */
  codeOption: string
  codeLabel: string
  /** "请输入" + this + "编号" */
  placeholderNoun: string
}

/** A form as it stands with the present entries. */
export interface FormShape {
  inmate: InmateWords
  documents: PhotoGroup
  proofs: PhotoGroup
  /** What is said of a number while it is typed. */
  numberWarning(text: string): string | undefined
  /** In the order in which they are told. */
  problems: Problem[]
  record: FamilyVerifyRecord
}

export type ProofForm = (entries: Entries) => FormShape

export const inmateNoun = ({ unit }: Entries) => (unitTypeOf(unit.selecttype) ?? unitTypes.JIANYU).person

/** In the forms that follow a refused link. */
export function inmateWordsAfterLink(entries: Entries): InmateWords {
  const noun = inmateNoun(entries)
  const isTrainee = entries.unit.selecttype === 'JIEDUSUO'
  const person = isTrainee ? '戒毒人' : '服刑人'
  return {
    title: `${noun}信息`,
    nameLabel: `${person}姓名`,
    kindLabel: '身份编号',
    codeOption: `${person}编号`,
    codeLabel: isTrainee ? '学员编号' : '服刑人编号',
    placeholderNoun: noun,
  }
}

export const proofsTitle = '请上传关系证明照片（至少上传一张）'

export const isNoIdCard = ({ perinfotype, perinfoidcard }: Entries) =>
  perinfotype === 'idcard' && !isIdCard(withoutBlanks(perinfoidcard))

export const isNoName = (text: string) => /[^\u3400-\u9fffA-Za-z0-9·.]/.test(text)

export const tooManyProofs = (entries: Entries): Problem => [
  filledProofs(entries).length > 3,
  '最多支持3张证明资料,请删除多余图片',
]
