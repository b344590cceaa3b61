import { askRows, endpointTable, type Reply } from '@/core/server'
import { type Address, store } from '@/core/store'

/** An entry of the family's address book: `in…` is who gets the letter, `out…` who sends it. */
export type MailAddress = Required<Address>

type Street = { [Name in 'inAddress' | 'inDetAddress']?: string | null }

/** Region and street as one line, as it is shown and checked. */
export const addressText = ({ inAddress, inDetAddress }: Street) => (inAddress ?? '') + (inDetAddress ?? '')

export const readAddresses = () => askRows<MailAddress>(endpointTable.getmail_address, {})

/** The last one counts, should there be several. */
export const defaultOf = (book: MailAddress[]) =>
  book.filter(({ isDefault }) => Number(isDefault) === 1).pop()

/** Where the order under way goes: what was picked for it, else the default, else the first of the book. */
export function orderAddress(book: MailAddress[]): MailAddress | undefined {
  const { inAddress, inDetAddress } = store.actaddress
  if (inAddress && inDetAddress) return store.actaddress as MailAddress
  return defaultOf(book) ?? book[0]
}

/**
 * The services of the book put their yes or no into the result, whatever the reply's own `status` is. Without either it is
 * no yes, but it may have been done all the same, as with a refusal by `code` alone.
 */
export async function agreed(request: Promise<Reply<{ status?: number | string } | null>>) {
  const reply = await request
  const answer = reply.result?.status
  if (Number(answer) === 1) return
  throw Object.assign(reply, answer == null ? { status: undefined, http: 200 } : { status: 0 })
}
