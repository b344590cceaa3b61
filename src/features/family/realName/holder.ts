import { isIdCard } from '@/core/format'
import { store } from '@/core/store'
import type { Problem } from '@/ui'
import type { DocumentType } from './documents'

/** Whose document it is. */
export interface HolderRecord {
  name: string
  idCard: string
}

/** Empty until the account is real-named. */
export const accountHolder = (): HolderRecord => {
  const { name = '', idcard = '' } = store.familyinfo
  return idcard ? { name, idCard: idcard } : { name: '', idCard: '' }
}

export const looksFilled = ({ name, idCard }: HolderRecord) => Boolean(name.trim() && idCard)

export const holderProblems = ({ name, idCard }: HolderRecord, type: DocumentType): Problem[] => [
  [!name.trim(), '请输入姓名'],
  type === 'idcard' ? [!isIdCard(idCard), '请输入正确的身份证号码'] : [!idCard.trim(), '请输入证件号码'],
]
