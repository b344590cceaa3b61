import { isIdCard } from '@/core/format'
import type { RealNameVerifyRequest } from '@/core/server'

export type DocumentType = 'idcard' | 'hongkongcard' | 'taiwancard'

interface DocumentKind {
  tab: string
  verifySource: RealNameVerifyRequest['verifySource']
  /** The name of a permit; it is photographed, and compared with the face. */
  permit?: string
}

export const documents: Record<DocumentType, DocumentKind> = {
  idcard: { tab: '身份证', verifySource: 'idcard' },
  hongkongcard: { tab: '港澳', verifySource: 'hkTraffic', permit: '港澳居民来往内地通行证' },
  taiwancard: { tab: '台湾', verifySource: 'taiwan', permit: '台湾居民来往大陆通行证' },
}

export const documentTabs = Object.entries(documents).map(([name, { tab }]) => ({
  name: name as DocumentType,
  title: tab,
}))

/** The account keeps only the number. Those of Hong Kong and Macau begin with a letter. */
export function documentOf(number: string): DocumentType {
  if (isIdCard(number)) return 'idcard'
  return /^[a-z]/i.test(number) ? 'hongkongcard' : 'taiwancard'
}
