import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { state } from '../../server/state'
import type { Account } from '../../world/people'

/** Both ends of a letter's way: `in…` is the inmate at the unit, `out…` the family that writes. */
export interface MailAddress {
  inName: string
  inCode: string
  inZipCode: string
  /** The region; street and house follow in `inDetAddress`. */
  inAddress: string
  inDetAddress: string
  outName: string
  outPhone: string
  outZipCode: string
  outAddress: string
  outDetAddress: string
  /** 1 for the one that an order takes by itself. */
  isDefault: 0 | 1
}

interface BookEntry extends MailAddress {
  id: string
  /** The account in whose book it stands. */
  owner: string
}

/** The newest first. */
const book = state<BookEntry[]>('addresses', () => [])

const entriesOf = ({ id }: Account) => book.filter(({ owner }) => owner === id)

/** The family's own entry with this id; any other is refused. */
export function addressOf(account: Account, id: unknown) {
  const entry = entriesOf(account).find((one) => one.id === id)
  if (!entry) throw refuse('该地址已不存在，请重新选择')
  return entry
}

export function addAddress({ id: owner }: Account, address: MailAddress, id: string = crypto.randomUUID()) {
  book.unshift({ ...address, id, owner })
}

/** A ward, a box or a number: without one of them nothing arrives. */
const leadsToSomebody = (address: string) => /\d|监区|大队|[信邮]箱/.test(address)
const tooVague = `收件地址不够详细，信件可能无法送达。
请写明监区、信箱或门牌号，例如：
青山路8号青山监狱 三监区`

const done = (message = '操作成功') => okByCode({ status: 1 }, { message })
const fields =
  'inName inCode inZipCode inAddress inDetAddress outName outPhone outZipCode outAddress outDetAddress'

export default operations({
  getmail_address: ({ caller }) => {
    const own = entriesOf(caller)
    return okByCode(page(own, { pageSize: own.length || 1 }))
  },

  get_address_detail: needs('id', ({ caller, data }) => okByCode(addressOf(caller, data.id))),

  mail_address_isExist: needs('address', ({ data }) =>
    leadsToSomebody(data.address) ? done() : refuse(tooVague, { code: 200, result: { status: 0 } }),
  ),

  addmail_address: needs(`${fields} isDefault`, ({ caller, data }) => {
    const values = Object.fromEntries(fields.split(' ').map((name) => [name, String(data[name])]))
    const address = { ...values, isDefault: Number(data.isDefault) } as MailAddress
    if (data.id) Object.assign(addressOf(caller, data.id), address)
    else addAddress(caller, address)
    return done()
  }),

  mail_address_del: needs('id', ({ caller, data }) => {
    book.splice(book.indexOf(addressOf(caller, data.id)), 1)
    return done()
  }),

  mail_address_default: needs('id', ({ caller, data }) => {
    const chosen = addressOf(caller, data.id)
    for (const entry of entriesOf(caller)) entry.isDefault = entry === chosen ? 1 : 0
    return done('success')
  }),
})
