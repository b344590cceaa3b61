import type { services } from '../../src/core/server/endpoints'
import type { Account } from '../world/people'
import { hasOnlyCode } from './barely'

type Services = typeof services
type KeysOf<Service extends keyof Services> = keyof Services[Service]['endpoints'] & string
type MainKey = { [Service in Exclude<keyof Services, 'older'>]: KeysOf<Service> }[Exclude<
  keyof Services,
  'older'
>]

/** A key of the endpoint tables. Where the older table has a key of the main one, it is written `older.getBalance`. */
type TableKey = MainKey | Exclude<KeysOf<'older'>, MainKey> | `older.${KeysOf<'older'>}`

// biome-ignore lint/suspicious/noExplicitAny: each operation knows what the app sends to it
export type Data = Record<string, any>

export interface Call {
  /** What the app sent, deciphered: query, body and the fields of `json` in one record; a value after the path is `id`. */
  data: Data
  /** Who asks. Reading it refuses the request when nobody is signed in. */
  caller: Account
  /** Who asks, if anybody does. */
  visitor: Account | undefined
  header: Headers
  files: File[]
  /** The unit, when its own server is asked. */
  unit: string
  /** What the stand-in's own addresses begin with: "http://localhost:5173/server/". */
  server: string
  /** Asks a unit's own server for the operation at this path, as the main server does for somebody. */
  askUnit: (syoufk: string, path: string, data: Data) => Promise<Reply>
}

export type Reply = Record<string, unknown>
export type Operation = ((call: Call) => Reply | Promise<Reply>) & { needs?: string[] }
export type Operations<Own = unknown> = { [Key in TableKey | keyof Own]?: Operation }

/**
 * What a feature's file exports as its default: its operations by their keys. `operations<typeof endpoints>({ … })`
 * also takes the keys of a feature's own endpoints.
 */
export const operations = <Own = unknown>(table: NoInfer<Operations<Own>>) => table

/**
 * An operation with the fields that a request must bring; one that lacks any is refused before it does anything. They
 * are parted by blanks: `a.b` lies within a record, of `a|b` one is enough, and `a=` may be empty.
 */
export const needs = (fields: string, operation: Operation): Operation =>
  Object.assign((call: Call) => operation(call), { needs: fields.split(' ') })

/** A reply that succeeds. Its barest form has only the `status` that the app may ask for there. */
export const ok = (result?: unknown, extra?: Reply): Reply => ({
  status: 1,
  code: 200,
  message: '操作成功',
  result,
  ...extra,
})

/** The same where the app may ask for nothing but a good `code`, or for no sign at all. */
export const okByCode = (result?: unknown, extra?: Reply): Reply => ({
  ...ok(result, extra),
  [hasOnlyCode]: true,
})

/**
 * A reply that fails. It can be returned, or thrown from within a helper. Its barest form says so by its `code` alone;
 * with `code` 200 or a `status` of its own it keeps the `status`.
 */
export const refuse = (message: string, extra: Reply = {}): Reply => ({
  status: 0,
  message,
  ...extra,
  [hasOnlyCode]: extra.code !== 200 && !('status' in extra),
})

/** One page of a list, by the names that the app's lists ask and read. An empty size asks for the whole list. */
export function page<T>(rows: T[], { pageNo = 1, pageSize = 10 }: Data) {
  const size = Number(pageSize) || Math.max(rows.length, 1)
  const start = (Number(pageNo || 1) - 1) * size
  return {
    data: rows.slice(start, start + size),
    count: rows.length,
    pageCount: Math.ceil(rows.length / size),
  }
}
