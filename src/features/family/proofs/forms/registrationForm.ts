import { isIdCard, validateTel } from '@/core/format'
import { isNoIdCard, isNoName, type Problem, relationToSend, wantsOwnWords } from '@/ui'
import { type Entries, lacksPhoneProof, lacksProof, recordOf } from '../entries'
import { inmateNoun, type ProofForm, tooManyProofs } from './form'
import { capturedDocuments, documentsWithSamples, proofsWithSamples } from './samplePlaces'

const isNotPlain = (text: string) => /[^\p{Script=Han}\u3400-\u9fffA-Za-z0-9]/u.test(text)

/** A number of Hong Kong or Macau holds its prefix, or stands behind it; none begins with 0 or 1. */
export const isReachable = ({ phone, phoneType, isMainland }: Entries) =>
  validateTel(phone).pass ||
  /^85[23][2-9]\d{7}$/.test(phone) ||
  (!isMainland && phoneType !== '+86' && /^[2-9]\d{7}$/.test(phone))

function typedProblems(
  entries: Entries,
  isWrongName: (text: string) => boolean,
  ...ofPhone: Problem[]
): Problem[] {
  const { unit, perinfoname, perinfoidcard, perinfotype, name, idCard, isMainland } = entries
  const noun = inmateNoun(entries)
  return [
    [!unit.syoufk.trim(), `请选择${noun}单位`],
    [!perinfoname.trim(), `请输入${noun}姓名`],
    [isWrongName(perinfoname), `${noun}姓名请不要输入特殊字符或空格`],
    [!perinfoidcard, `请输入${noun}${perinfotype === 'idcard' ? '身份证号码' : '编号'}`],
    [isNoIdCard(entries), `请输入正确的${noun}身份证号码`],
    [isNotPlain(perinfoidcard), `${noun}身份证号或服刑人员编号请不要输入特殊字符或空格`],
    [!name.trim(), '请输入姓名'],
    [isWrongName(name), '姓名请不要输入特殊字符或空格'],
    isMainland ? [!isIdCard(idCard), '请输入正确的身份证号码'] : [!idCard.trim(), '请输入证件号码'],
    [isNotPlain(idCard), `${isMainland ? '身份证' : '证件'}号码请不要输入特殊字符或空格`],
    [wantsOwnWords(entries) && isNotPlain(entries.otherRelation), '亲属关系请不要输入特殊字符或空格'],
    ...ofPhone,
    [!isReachable(entries), '请输入正确手机号'],
    [!relationToSend(entries).trim(), `请输入和${noun}的关系 `],
  ]
}

const photoProblems = (entries: Entries): Problem[] => [
  [!entries.photos.idcardhead, entries.isMainland ? '请上传身份证正面' : '请上传登记人出生证明'],
  [
    !entries.photos.idcardtail,
    entries.isMainland ? '请上传身份证反面' : '请上传香港(澳门)入境事务处人事登记证明',
  ],
  [lacksProof(entries), '请提上传相关证明资料'],
]

function shared(entries: Entries) {
  const noun = inmateNoun(entries)
  return {
    inmate: {
      title: `${noun}信息`,
      nameLabel: `${noun}姓名`,
      kindLabel: '选择类型',
      kinds: { code: `${noun}编号`, idcard: '身份证信息' },
      codeLabel: `${noun}编号`,
      placeholderNoun: entries.unit.selecttype === 'JIEDUSUO' ? noun : '服刑人员',
    },
    numberWarning: (text: string) => (isNotPlain(text.trim()) ? '请不要输入特殊字符或空格' : undefined),
  }
}

/** For anybody, also somebody other than the account's owner, at any type of unit. */
export const registrationForm: ProofForm = (entries) => {
  const isRequired = entries.unit.phoneRealname === 'Y'
  return {
    ...shared(entries),
    documents: documentsWithSamples(entries, '香港/澳门/台湾入境事务处人事登记证明'),
    proofs: proofsWithSamples(
      entries,
      { name: 'index', label: '户口本索引页', sample: 454 },
      { name: 'phoneOwner', label: `${isRequired ? '*' : ''}手机号码实名资料`, sample: 453, isRequired },
      { name: 'more', label: '更多证明关系材料（一）' },
      { name: 'evenMore', label: '更多证明关系材料（二）' },
    ),
    names: ['name', 'perinfoname'],
    problems: [
      ...typedProblems(entries, isNoName),
      ...photoProblems(entries),
      [lacksPhoneProof(entries), '请上传手机号码实名材料'],
    ],
    record: { ...recordOf(entries, { phoneOwner: 'phone' }), photo: '' },
  }
}

/** The same for the wardens' reception, which wants a picture of the applicant and knows relatives only. */
export const receptionForm: ProofForm = (entries) => {
  const { photos, unit } = entries
  const { relationType: _, ...record } = recordOf(entries)
  const word = unit.selecttype === 'JIANYU' ? '服刑' : '戒毒'
  return {
    ...shared(entries),
    portrait: {
      title: `请上传申请家属本人照片（非${word}人员照片）`,
      places: [{ name: 'headpic', label: '本人照片', isSketched: true }],
    },
    documents: capturedDocuments(entries),
    proofs: proofsWithSamples(entries, { name: 'more', label: '更多证明关系材料' }),
    problems: [
      ...typedProblems(entries, isNotPlain, [isNotPlain(entries.phone), '手机号请不要输入特殊字符或空格']),
      [!photos.headpic, '请上传本人照片'],
      ...photoProblems(entries),
      tooManyProofs(entries),
    ],
    record: {
      ...record,
      name: record.name.trim(),
      perinfoname: record.perinfoname.trim(),
      photo: photos.headpic ?? '',
    },
  }
}
