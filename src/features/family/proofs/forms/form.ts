import type { FamilyVerifyRecord } from '@/core/server'
import { unitTypeOf, unitTypes } from '@/features/family/units'
import type { DocumentSide } from '@/platform/documentCamera'
import type { InmateWords, PhotoGroup, PhotoPlace, Problem } from '@/ui'
import { type Entries, filledProofs, type PhotoName } from '../entries'

export interface ProofPlace extends PhotoPlace {
  name: PhotoName
  /** Photographed by the camera for documents. */
  side?: DocumentSide
  /** The number of the server's sample; a place that has one also shows a sketch. */
  sample?: number
  /** Shows a sketch without a sample. */
  isSketched?: boolean
}

/** A form as it stands with the present entries. */
export interface FormShape {
  inmate: InmateWords
  /** The applicant's own picture, where it is wanted. */
  portrait?: PhotoGroup<ProofPlace>
  documents: PhotoGroup<ProofPlace>
  proofs: PhotoGroup<ProofPlace>
  /** What is said of a number while it is typed. */
  numberWarning(text: string): string | undefined
  /** Those that `isNoName` judges. */
  names?: readonly ('name' | 'perinfoname')[]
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
    kinds: { code: `${person}编号`, idcard: '身份证信息' },
    codeLabel: isTrainee ? '学员编号' : '服刑人编号',
    placeholderNoun: noun,
  }
}

export const proofsTitle = '请上传关系证明照片（至少上传一张）'

export const tooManyProofs = (entries: Entries): Problem => [
  filledProofs(entries).length > 3,
  '最多支持3张证明资料,请删除多余图片',
]
