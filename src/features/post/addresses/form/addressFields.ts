import type { Problem } from '@/ui'
import type { MailAddress } from '../addressBook'

export type AddressTexts = Omit<MailAddress, 'id' | 'isDefault'>

interface Field {
  name: keyof AddressTexts
  /** A region is picked; a detail is a text of several lines, which needs no label below its region. */
  kind: 'text' | 'number' | 'region' | 'detail'
  label: string
  placeholder: string
  maxlength?: number
  /** Said while it is empty. */
  missing: string
}

interface End {
  title: string
  fields: readonly Field[]
  /** Stands below the fields. */
  example: string
}

/** Both ends of a letter's way, in the order in which they are filled in and checked. */
export const ends: readonly End[] = [
  {
    title: '收件人信息',
    fields: [
      {
        name: 'inName',
        kind: 'text',
        label: '收件人姓名',
        placeholder: '请输入收件人姓名',
        maxlength: 30,
        missing: '收件人姓名不能为空！',
      },
      {
        name: 'inZipCode',
        kind: 'number',
        label: '收件邮编',
        placeholder: '请输入收件人单位邮编',
        missing: '收件邮编不能为空！',
      },
      {
        name: 'inAddress',
        kind: 'region',
        label: '收件地址',
        placeholder: '请选择收件人单位所在地址',
        missing: '收件人所在地址不能为空！',
      },
      {
        name: 'inDetAddress',
        kind: 'detail',
        label: '收件人的详细地址',
        placeholder: '请输入收件人的详细地址(注:地址不正确可能会影响收件)',
        maxlength: 50,
        missing: '收件人所在详细地址不能为空！',
      },
    ],
    example: '详细地址样例：XX省XX市XX镇XX监狱XX监区XX分监区或XX省XX市XX路XX邮箱',
  },
  {
    title: '寄件人信息',
    fields: [
      {
        name: 'outName',
        kind: 'text',
        label: '寄件人姓名',
        placeholder: '请输入寄件人姓名',
        maxlength: 30,
        missing: '寄件人姓名不能为空！',
      },
      {
        name: 'outPhone',
        kind: 'number',
        label: '手机号码',
        placeholder: '请输入寄件人手机号',
        maxlength: 20,
        missing: '寄件人手机号码不能为空！',
      },
      {
        name: 'outZipCode',
        kind: 'number',
        label: '寄件邮编',
        placeholder: '请输入寄件人邮编',
        missing: '寄件邮编不能为空！',
      },
      {
        name: 'outAddress',
        kind: 'region',
        label: '寄件地址',
        placeholder: '请选择寄件人地址',
        missing: '寄件地址不能为空！',
      },
      {
        name: 'outDetAddress',
        kind: 'detail',
        label: '寄件人的详细地址',
        placeholder: '请输入寄件人的详细地址',
        maxlength: 50,
        missing: '寄件详细地址不能为空！',
      },
    ],
    example: '详细地址样例：xx省xx市xx区xx号',
  },
]

const fields = ends.flatMap((end) => end.fields)
export const textNames = fields.map(({ name }) => name)

export const noTexts = () =>
  Object.fromEntries(textNames.map((name) => [name, ''])) as unknown as AddressTexts

export const saysSame = (one: AddressTexts, other: AddressTexts) =>
  textNames.every((name) => one[name] === other[name])

const isPostcode = (text: string) => /^\d{6}$/.test(text)

/** The first one counts. The phone number is looked at without its blanks. */
export const addressProblems = (texts: AddressTexts): Problem[] => [
  ...fields.map(({ name, missing }): Problem => [!texts[name].trim(), missing]),
  [!isPostcode(texts.inZipCode), '您输入收件邮编格式不正确！'],
  [texts.outPhone.length > 11, '您输入的手机号码格式不正确'],
  [!isPostcode(texts.outZipCode), '您输入寄件邮编格式不正确！'],
]
