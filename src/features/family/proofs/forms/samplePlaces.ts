import type { PhotoGroup } from '@/ui'
import type { Entries } from '../entries'
import { type ProofPlace, proofsTitle } from './form'

// The photos of the forms that are pages of their own, where samples can be looked at.

export function documentsWithSamples({ isMainland }: Entries, certificate: string): PhotoGroup<ProofPlace> {
  const title = '请上传申请家属本人证件照片'
  const permit: ProofPlace[] = [
    { name: 'idcardhead', label: '登记人出生证明' },
    { name: 'idcardtail', label: certificate },
  ]
  const card: ProofPlace[] = [
    { name: 'idcardhead', label: '身份证国徽面', sample: 16 },
    { name: 'idcardtail', label: '身份证头像面', sample: 17 },
  ]
  return isMainland
    ? { title, note: '请提交您清晰完整的身份证图片', places: card }
    : { title, places: permit }
}

/** The same, photographed by the camera for documents. */
export function capturedDocuments(entries: Entries): PhotoGroup<ProofPlace> {
  const documents = documentsWithSamples(entries, '香港(澳门）入境事务处人事登记证明')
  const sideOf = ({ name }: ProofPlace) => (name === 'idcardhead' ? 'y' : 'n')
  return {
    ...documents,
    places: documents.places.map((place) => ({ ...place, side: entries.isMainland ? sideOf(place) : 'h' })),
  }
}

const note =
  '请提交您清晰完整的同户口本关联人员（双页）同一影像图片、夫妻关系提供 结婚证；或户籍管理部门出具的关系证明（不含居委、村委会证明）'

export function proofsWithSamples(
  { isMainland, unit }: Entries,
  ...further: ProofPlace[]
): PhotoGroup<ProofPlace> {
  const word = unit.selecttype === 'JIANYU' ? '服刑' : '戒毒'
  const household: ProofPlace[] = [
    { name: 'ownPage', label: '户口本（本人页）\n（家属本人关联双页）', sample: 18 },
    { name: 'inmatePage', label: `户口本（${word}人员页）\n（${word}关联双页）`, sample: 19 },
  ]
  return {
    title: proofsTitle,
    note: isMainland ? note : undefined,
    places: [
      ...(isMainland ? household : []),
      { name: 'marriage', label: '结婚证', sample: isMainland ? 20 : undefined },
      ...further,
    ],
  }
}
