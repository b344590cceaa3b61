import { hasSpecialCharacter, specialCharacterWarning } from '@/core/format'
import { isNoIdCard, type Problem, relationToSend, wantsOwnWords } from '@/ui'
import { type Entries, lacksProof, recordOf } from '../entries'
import {
  inmateNoun,
  inmateWordsAfterLink,
  type ProofForm,
  type ProofPlace,
  proofsTitle,
  tooManyProofs,
} from './form'

function wordProblems(entries: Entries): Problem[] {
  const noun = inmateNoun(entries)
  const { perinfoidcard, perinfoname, otherRelation } = entries
  return [
    [hasSpecialCharacter(perinfoidcard), `${noun}身份证号或编号请不要输入特殊字符,或空格`],
    [
      wantsOwnWords(entries) && hasSpecialCharacter(otherRelation),
      `和${noun}的关系请不要输入特殊字符,或空格`,
    ],
    [!relationToSend(entries).trim(), `请输入和${noun}的关系 `],
    [hasSpecialCharacter(perinfoname), `${noun}姓名请不要输入特殊字符,或空格`],
    [!perinfoname.trim(), `请输入${noun}姓名`],
  ]
}

const noNumber = (entries: Entries): Problem => [
  !entries.perinfoidcard.trim(),
  `请输入${inmateNoun(entries)}身份证号或编号`,
]
const noProof = (entries: Entries): Problem => [lacksProof(entries), '请提交相关证明资料 ']

const documentsTitle = '请上传证件照片'
const anybodysProofs: ProofPlace[] = [
  { name: 'marriage', label: '结婚证' },
  { name: 'more', label: '更多证明关系材料' },
]

const cardForm: ProofForm = (entries) => ({
  inmate: inmateWordsAfterLink(entries),
  numberWarning: specialCharacterWarning,
  documents: {
    title: documentsTitle,
    places: [
      { name: 'idcardhead', label: '身份证国徽面', side: 'y' },
      { name: 'idcardtail', label: '身份证头像面', side: 'n' },
    ],
  },
  proofs: {
    title: proofsTitle,
    places: [
      { name: 'ownPage', label: '户口本（本人页）' },
      { name: 'inmatePage', label: `户口本（${inmateNoun(entries)}页）` },
      ...anybodysProofs,
    ],
  },
  problems: [
    ...wordProblems(entries),
    [isNoIdCard(entries), `请输入正确的${inmateNoun(entries)}身份证号码`],
    noNumber(entries),
    [!entries.photos.idcardhead, '请提交身份证正面'],
    [!entries.photos.idcardtail, '请提交身份证反面'],
    noProof(entries),
    tooManyProofs(entries),
  ],
  record: recordOf(entries),
})

const permitForm =
  (office: string): ProofForm =>
  (entries) => {
    const record = recordOf(entries)
    const places: ProofPlace[] = [
      { name: 'idcardhead', label: '登记人出生证明' },
      { name: 'idcardtail', label: `${office}\n人事登记证明` },
    ]
    return {
      inmate: inmateWordsAfterLink(entries),
      numberWarning: specialCharacterWarning,
      documents: { title: documentsTitle, places },
      proofs: { title: proofsTitle, places: anybodysProofs },
      problems: [
        ...wordProblems(entries),
        noNumber(entries),
        [isNoIdCard(entries), `请输入正确的${inmateNoun(entries)}证件号码`],
        ...places.map(
          ({ name, label }): Problem => [!entries.photos[name], `请上传${label.replace('\n', '')}`],
        ),
        noProof(entries),
      ],
      record: {
        ...record,
        idcard: record.idcard.toUpperCase(),
        birth: record.idcardhead,
        hktTraffic: record.idcardtail,
      },
    }
  }

/** By the document with which the account has been real-named. */
export const stepForms = {
  idcard: cardForm,
  hongkongcard: permitForm('香港(澳门）入境事务处'),
  taiwancard: permitForm('台湾入境事务处'),
}
