import { isIdCard } from '@/core/format'
import type { Route } from '@/core/pages'
import { store } from '@/core/store'
import {
  type InmateWords,
  isNoIdCard,
  isNoName,
  type PhotoGroup,
  type PhotoPlace,
  type Problem,
  relationToSend,
} from '@/ui'
import type { OnSiteRequest } from '../onSiteRequest'
import type { Companion, Entries, TypedVisitor } from './entries'

interface FormPhoto extends PhotoPlace {
  /** What the server is told that it shows. */
  kind?: string
  /** Said while there is none. Of the photos without it, one is enough. */
  missing?: string
}

/** Everything in which one of the two forms differs from the other. */
export interface OnSiteForm {
  bar: string
  type: OnSiteRequest['type']
  /** What the unit has to offer. */
  service: 'local' | 'unrelated'
  timePage: Route
  /** They say what they are to the inmate. Others give their phone numbers. */
  areRelatives: boolean
  /** Who comes, where that need not be the account itself. */
  visitorFields: readonly {
    name: 'name' | 'idCard' | 'phone' | 'workUnit' | 'workAddress' | 'matter'
    label: string
    placeholder: string
  }[]
  unit: { label: string; placeholder: string }
  inmate: InmateWords
  trimsInmateName: boolean
  photos: readonly PhotoGroup<FormPhoto>[]
  companionPhotos: readonly PhotoGroup<FormPhoto>[]
  /** What colours the button, beside unit and inmate. The problems decide. */
  wanted(visitor: TypedVisitor): unknown[]
  /** What is wrong with what they have typed of themselves. */
  visitorProblems(visitor: TypedVisitor): Problem[]
  /** What the request says of the visitor. */
  describe(visitor: TypedVisitor): Pick<OnSiteRequest, 'family' | 'unit' | 'address' | 'matter'>
}

export const identityPhotos: FormPhoto[] = [
  { name: 'emblem', label: '身份证国徽面', kind: 'front', missing: '请提交身份证正面' },
  { name: 'portrait', label: '身份证头像面', kind: 'back', missing: '请提交身份证反面' },
]

const placesOf = (groups: readonly PhotoGroup<FormPhoto>[]) => groups.flatMap(({ places }) => places)

function photoProblems(groups: readonly PhotoGroup<FormPhoto>[], photos: TypedVisitor['photos']): Problem[] {
  const places = placesOf(groups)
  const proofs = places.filter(({ missing }) => !missing)
  return [
    ...places.flatMap(({ name, missing }): Problem[] => (missing ? [[!photos[name], missing]] : [])),
    [proofs.length > 0 && !proofs.some(({ name }) => photos[name]), '请提交相关证明资料 '],
  ]
}

function companionProblems(form: OnSiteForm, companion: Companion, number: number): Problem[] {
  if (!companion.isShown) return []
  const who = `随行人员信息${number}`
  return [
    [!companion.name, `请输入${who}姓名`],
    [!companion.idCard, `请提交${who}的身份证号`],
    [!isIdCard(companion.idCard), `请输入正确的${who}身份证号码`],
    [form.areRelatives && !relationToSend(companion).trim(), `请提交${who}与服刑人员的关系`],
    ...photoProblems(form.companionPhotos, companion.photos),
  ]
}

/** In the order in which they are told. */
export function problemsOf(form: OnSiteForm, entries: Entries): Problem[] {
  const { unit, perinfoname, perinfoidcard, visitor, companions } = entries
  const numbers = companions.filter(({ isShown }) => isShown).map(({ idCard }) => idCard)
  return [
    [!unit.syouname.trim(), '请选择单位'],
    [isNoName(perinfoname), '服刑人员姓名请不要输入特殊字符,或空格'],
    [!perinfoname, '请输入服刑人员姓名'],
    [isNoName(perinfoidcard.trim()), '服刑人员身份证号/编号请不要输入特殊字符,或空格'],
    [!unit.syoufk.trim(), '请选择服刑人员单位'],
    [isNoIdCard(entries), '请输入正确的服刑人员身份证号码'],
    [!perinfoidcard.trim(), '请输入服刑人员身份证号或编号'],
    ...form.visitorProblems(visitor),
    ...photoProblems(form.photos, visitor.photos),
    ...companions.flatMap((companion, index) => companionProblems(form, companion, index + 1)),
    [new Set(numbers).size < numbers.length, '两名随从人员的身份号码一致，请勿重复填写'],
  ]
}

export const looksComplete = (form: OnSiteForm, { unit, perinfoname, perinfoidcard, visitor }: Entries) =>
  [unit.syoufk, unit.syouname, perinfoname, perinfoidcard, ...form.wanted(visitor)].every(Boolean)

export function requestOf(form: OnSiteForm, entries: Entries): OnSiteRequest {
  const { unit, perinfoname, perinfoidcard, visitor } = entries
  const companions = entries.companions.filter(({ isShown }) => isShown)
  return {
    syoufk: unit.syoufk,
    perinfoname,
    percode: perinfoidcard,
    creuser: store.familyinfo.id ?? '',
    type: form.type,
    ...form.describe(visitor),
    meeterinfo: filledPhotos(form.photos, visitor).map(({ kind = '', photo }) => ({ type: kind, photo })),
    ...(companions.length > 0 && {
      followman: companions.map((companion) => {
        const photos = filledPhotos(form.companionPhotos, companion)
        return {
          name: companion.name,
          idcard: companion.idCard,
          ...(form.areRelatives ? { relation: relationToSend(companion) } : { phone: companion.phone }),
          photo: JSON.stringify(photos.map(({ photo }) => photo)),
          type: JSON.stringify(photos.flatMap(({ kind }) => kind ?? [])),
        }
      }),
    }),
  }
}

const filledPhotos = (groups: readonly PhotoGroup<FormPhoto>[], { photos }: Pick<TypedVisitor, 'photos'>) =>
  placesOf(groups).flatMap(({ name, kind }) => {
    const photo = photos[name]
    return photo ? [{ kind, photo }] : []
  })
