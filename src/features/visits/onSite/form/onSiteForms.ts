/*
 * Describes the two booking forms for visits in person, the relatives' and the official one, as
 * data and small functions for shared form code to work from. In visitorProblems a test is paired
 * with the message for when it holds, wanted lists the values to be filled in, and describe builds
 * the visitor's part of the request. The forms differ most in who the visitor is: a relative comes
 * as the account in the store, while on business another name and identity number may be typed.
 * Either way the visitor goes on to the form's timePage.
 */
import { isIdCard } from '@/core/format'
import { store } from '@/core/store'
import { isRealNamed } from '@/features/account'
import { relationToSend } from '@/ui'
import type { TypedVisitor } from './entries'
import { identityPhotos, type OnSiteForm } from './onSiteForm'

/**
 * Read from the store at each call, so a form describes the account as it is at that moment. A
 * missing field becomes an empty string, but a null one stays null, since defaults replace
 * undefined alone.
 */
const account = () => {
  const { name = '', phone = '', idcard = '' } = store.familyinfo
  return { name, phone, idcard }
}

/**
 * The name on the first booklet page is all that differs between the visitor's own proofs and
 * those of a companion, so both groups share the same place names and kinds.
 */
const relationPhotos = (whose: string) => ({
  title: '请上传关系证明照片（至少上传一张）',
  places: [
    { name: 'ownPage', label: `户口本（${whose}页）`, kind: 'booklet' },
    { name: 'inmatePage', label: '户口本（服刑人员页）', kind: 'booklet' },
    // As the server spells it.
    { name: 'marriage', label: '结婚证', kind: 'marrry' },
    { name: 'more', label: '更多证明关系材料', kind: 'other' },
  ],
})

/**
 * There are no visitor fields because name, phone and identity number come from the account; the
 * relation is checked and sent separately.
 */
const relatives: OnSiteForm = {
  bar: '会见预约',
  type: 'meeting',
  service: 'local',
  timePage: 'pages/meetingPackage/location_meeting/loction_selecttime',
  areRelatives: true,
  visitorFields: [],
  unit: { label: '选择单位', placeholder: '请选择' },
  inmate: {
    title: '服刑人员信息',
    nameLabel: '服刑人姓名',
    namePlaceholder: '请输入服刑人员姓名',
    kindLabel: '身份编号',
    kinds: { code: '服刑编号', idcard: '身份证信息' },
    codeLabel: '服刑人编号',
    placeholderNoun: '服刑人员',
  },
  trimsInmateName: true,
  photos: [{ title: '请上传您的证件照片', places: identityPhotos }, relationPhotos('本人')],
  companionPhotos: [
    { title: '请上传随行人员的证件照片', places: identityPhotos },
    relationPhotos('随行人员'),
  ],
  wanted: ({ relation, photos }) => [relation, photos.emblem, photos.portrait],
  // The pair holds the test for a problem first, then what to say. A relation of spaces alone
  // counts as missing.
  visitorProblems: (visitor) => [[!relationToSend(visitor).trim(), '请填写与服刑人员的亲属关系']],
  describe: (visitor) => ({ family: [{ ...account(), relation: relationToSend(visitor) }] }),
}

/** On business it may be somebody other than the account; a name or a number alone still lacks the other. */
const isTyped = ({ name, idCard }: TypedVisitor) => Boolean(name.trim() || idCard.trim())

/**
 * Puts the star of a required photo before its label. It copies the place because the relatives'
 * form uses the same identityPhotos without stars; changing them in place would mark them there
 * too.
 */
const marked = <Place extends { label: string }>(place: Place) => ({ ...place, label: `*${place.label}` })

/** Other than for the visitor, the server takes no kinds for the work cards of those who come along. */
const official: OnSiteForm = {
  bar: '非亲属会见预约',
  type: 'unrelated',
  service: 'unrelated',
  timePage: 'pages/meetingPackage/official_duties/selecttime',
  areRelatives: false,
  visitorFields: [
    { name: 'name', label: '姓名', placeholder: '请输入会见人姓名' },
    { name: 'idCard', label: '身份证号', placeholder: '请输入会见人身份证号' },
    { name: 'phone', label: '手机号码', placeholder: '请输入会见人手机号码' },
    { name: 'workUnit', label: '单位名称', placeholder: '请输入会见人单位名称' },
    { name: 'workAddress', label: '单位地址', placeholder: '请输入会见人单位地址' },
    { name: 'matter', label: '事由', placeholder: '请输入会见事由' },
  ],
  unit: { label: '关押单位', placeholder: '请选择关押单位' },
  inmate: {
    title: '服刑人员信息',
    nameLabel: '服刑人员姓名',
    namePlaceholder: '请输入服刑人员姓名',
    kindLabel: '身份类型',
    kinds: { idcard: '身份证号', code: '服刑人员编号' },
    codeLabel: '服刑人员编号',
    placeholderNoun: '服刑人员',
  },
  trimsInmateName: false,
  photos: [
    {
      title: '请上传证明材料',
      places: [
        ...identityPhotos.map(marked),
        { name: 'workFront', label: '*工作证正面', kind: 'gzzzm' },
        { name: 'workBack', label: '*工作证反面', kind: 'gzzfm' },
        { name: 'letter', label: '*介绍信', kind: 'jsx' },
        { name: 'other', label: '其他', kind: 'other' },
        { name: 'more', label: '其他', kind: 'other' },
      ],
    },
  ],
  companionPhotos: [
    {
      title: '请上传随行人员的证件照片',
      places: [
        ...identityPhotos.map(marked),
        { name: 'workFront', label: '*工作证正面', missing: '请提交工作证正面' },
        { name: 'workBack', label: '*工作证反面', missing: '请提交工作证反面' },
      ],
    },
  ],
  // Name and identity number are left out because a real-named account may leave both empty. The
  // places other and more are left out too, and their labels bear no star.
  wanted: ({ phone, workUnit, workAddress, matter, photos }) => [
    ...[phone, workUnit, workAddress, matter],
    ...[photos.emblem, photos.portrait, photos.workFront, photos.workBack, photos.letter],
  ],
  visitorProblems(visitor) {
    // With a real-named account and neither name nor number typed, the account itself is the
    // visitor, so there is nothing to check. Once either is typed, both must be there.
    if (isRealNamed() && !isTyped(visitor)) return []
    const { name, idCard } = visitor
    return [
      [!name.trim(), '请输入会见人姓名'],
      [!idCard.trim(), '请输入会见人身份证号'],
      [!isIdCard(idCard), '请输入正确的会见人身份证号码'],
    ]
  },
  describe(visitor) {
    const { name, idCard, phone, workUnit: unit, workAddress: address, matter } = visitor
    // A typed visitor without a phone gets the account's: name ' A ' with an empty phone is sent
    // as 'A' with the number from the store.
    const typed = { name: name.trim(), phone: phone.trim() || account().phone, idcard: idCard }
    return { unit, address, matter, family: [isTyped(visitor) ? typed : account()] }
  },
}

/**
 * The keys are the names that the page routes pass as a prop, and FormName follows them, so
 * renaming one here breaks those routes at type checking.
 */
export const forms = { relatives, official }
export type FormName = keyof typeof forms
