import { specialCharacterWarning } from '@/core/format'
import { isNoIdCard, isNoName, wantsOwnWords } from '@/ui'
import { lacksProof, recordOf } from '../entries'
import { inmateNoun, inmateWordsAfterLink, type ProofForm, tooManyProofs } from './form'
import { capturedDocuments, proofsWithSamples } from './samplePlaces'

const isNoWord = (text: string) => !/^[\u3400-\u9fff\w]+$/.test(text)

/** For a real-named account whose link a unit has refused. */
export const relationForm: ProofForm = (entries) => {
  const { perinfoname, perinfoidcard, perinfotype, otherRelation, photos, unit } = entries
  const noun = inmateNoun(entries)
  const number = perinfotype === 'idcard' ? '身份证号' : '编号'
  const documents = capturedDocuments(entries)
  const record = recordOf(entries)
  return {
    inmate: {
      ...inmateWordsAfterLink(entries),
      ...(unit.selecttype === 'JIEDUSUO' && { nameLabel: '学员姓名' }),
    },
    numberWarning: specialCharacterWarning,
    names: ['perinfoname'],
    documents,
    proofs: proofsWithSamples(
      entries,
      { name: 'index', label: '户口本索引页', sample: 454 },
      { name: 'phoneOwner', label: '手机号码缴费清单证明', sample: 453 },
    ),
    problems: [
      [!entries.idCard, '此账号未进行实人认证'],
      [!perinfoname, `请输入${noun}姓名`],
      [!perinfoidcard, `请输入${noun}${number}`],
      ...documents.places.map(({ name, label }) => [!photos[name], `请上传${label}`] as const),
      [lacksProof(entries), '请提交相关证明资料'],
      [isNoWord(perinfoidcard), `${noun}${number}请不要输入特殊字符或空格`],
      [wantsOwnWords(entries) && isNoWord(otherRelation), `和${noun}的关系请不要输入特殊字符或空格`],
      [isNoName(perinfoname), `${noun}姓名请不要输入特殊字符或空格`],
      [isNoIdCard(entries), `请输入正确的${noun}身份证号码`],
      tooManyProofs(entries),
    ],
    record: { ...record, idcard: record.idcard.toUpperCase() },
  }
}
