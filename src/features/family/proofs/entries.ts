import { withoutBlanks } from '@/core/format'
import type { FamilyVerifyRecord } from '@/core/server'
import { store } from '@/core/store'
import { noUnitYet, type UnitToLink } from '@/features/family/linking'
import { type PhonePrefix, phoneToSend, type Relation, relationToSend, type TypedInmate } from '@/ui'

/** Every proof that a form may ask for, in the order in which they are sent. */
export const proofNames = [
  'ownPage',
  'inmatePage',
  'marriage',
  'phoneOwner',
  'index',
  'more',
  'evenMore',
] as const
export type PhotoName = 'headpic' | 'idcardhead' | 'idcardtail' | (typeof proofNames)[number]

/** What has been typed, chosen and photographed for an application. */
export interface Entries extends Relation, TypedInmate {
  /** `phoneRealname` "Y": it wants proof of whose the phone number is. */
  unit: UnitToLink & { phoneRealname?: string }
  /** The applicant has a mainland identity card. */
  isMainland: boolean
  name: string
  idCard: string
  phone: string
  phoneType: PhonePrefix
  relationType: NonNullable<FamilyVerifyRecord['relationType']>
  area: string
  address: string
  /** The addresses of the uploads. */
  photos: Partial<Record<PhotoName, string>>
}

export const newEntries = (own: Partial<Entries> = {}): Entries => ({
  unit: noUnitYet(),
  isMainland: true,
  name: '',
  idCard: '',
  phone: '',
  phoneType: '+86',
  relationType: 'relate',
  relation: '',
  otherRelation: '',
  area: '',
  address: '',
  perinfoname: '',
  perinfotype: 'code',
  perinfoidcard: '',
  photos: {},
  ...own,
})

/** For the forms in which the real-named account itself applies. */
export function entriesOfAccount(own: Partial<Entries>) {
  const { name = '', idcard: idCard = '', phone = '' } = store.familyinfo
  return newEntries({ name, idCard, phone, relation: store.relations[0] ?? '', ...own })
}

export const filledProofs = ({ relationType, photos }: Entries) =>
  relationType === 'relate' ? proofNames.filter((name) => photos[name]) : []

export const lacksProof = (entries: Entries) =>
  entries.relationType === 'relate' && !filledProofs(entries).length

export const lacksPhoneProof = ({ relationType, unit, photos }: Entries) =>
  relationType === 'relate' && unit.phoneRealname === 'Y' && !photos.phoneOwner

export const requiredValues = (entries: Entries) => {
  const { name, idCard, phone, relation, unit, perinfoname, perinfoidcard, photos } = entries
  return [
    name,
    idCard,
    phone,
    relation,
    unit.syoufk,
    perinfoname,
    perinfoidcard,
    photos.idcardhead,
    photos.idcardtail,
  ]
}

/** What only people can have filled in, also where the account itself applies. */
export const typedValues = ({
  perinfoname,
  perinfoidcard,
  otherRelation,
  area,
  address,
  photos,
}: Entries) => [perinfoname, perinfoidcard, otherRelation, area, address, ...Object.values(photos)]

/** Only colours the button: a form's `problems` decide. */
export const looksComplete = (entries: Entries) =>
  requiredValues(entries).every(Boolean) && !lacksProof(entries) && !lacksPhoneProof(entries)

type ProofKind = FamilyVerifyRecord['datainfo'][number]['type']

/** What all forms send alike. A proof without a kind of its own counts as "other". */
export function recordOf(
  entries: Entries,
  kinds: Partial<Record<PhotoName, ProofKind>> = {},
): FamilyVerifyRecord {
  const { unit, photos, isMainland } = entries
  const kindOf = { ownPage: 'booklet', inmatePage: 'booklet', marriage: 'marry', ...kinds } as typeof kinds
  return {
    syoufk: unit.syoufk,
    syoufkname: unit.syoufkname,
    creuser: store.familyinfo.id ?? '',
    name: entries.name,
    perinfoname: entries.perinfoname,
    perinfoidcard: withoutBlanks(entries.perinfoidcard),
    idcard: withoutBlanks(entries.idCard),
    relationType: entries.relationType,
    relation: relationToSend(entries),
    area: entries.area,
    address: entries.address,
    phone: phoneToSend(withoutBlanks(entries.phone), isMainland ? '+86' : entries.phoneType),
    idcardhead: photos.idcardhead ?? '',
    idcardtail: photos.idcardtail ?? '',
    datainfo: filledProofs(entries).map((name) => ({
      photo: photos[name]!,
      note: '',
      type: kindOf[name] ?? 'other',
    })),
    perinfotype: entries.perinfotype,
    datatype: isMainland ? '1' : '2',
  }
}
