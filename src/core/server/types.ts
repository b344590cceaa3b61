import type { ports } from './endpoints'

/**
 * What the server answers. `status` 1 is success for most services, `code` 200 for the older ones. The units' own
 * servers may write true and false: `saysYes` and `saysNo` know both.
 */
export interface Reply<T = unknown> {
  status: number
  code: number
  message: string
  result: Received<T>
  /** Many lists bring their length here, beside their rows in `result`. */
  page?: { total: number; pageNo?: number; pageSize?: number; pageCount?: number; pages?: number }
}

/** As it arrives: the server may write `null` for any empty list. `rowsOf` reads one. */
export type Received<T> = T extends readonly (infer Row)[]
  ? Received<Row>[] | null
  : T extends object
    ? { [Name in keyof T]: Received<T[Name]> }
    : T

/** What a request rejects with: the refusing reply, or, when none arrived, `errMsg` alone. */
export interface Failure extends Partial<Reply> {
  /** The HTTP status, where the request layer itself has found the reply wanting. */
  http?: number
  err?: unknown
  errMsg?: string
}

/** "true" enciphers data and reply, "head" and "" nothing but the credentials. */
export type Mode = '' | 'head' | 'true'

export interface UrlSpec {
  url: string
  encrypt: Mode
  /** Query fields that stay clear in mode "true". */
  unEncryptKey: readonly string[]
}

export type Endpoint = string | (Pick<UrlSpec, 'url'> & Partial<UrlSpec>)

/**
 * What a feature calls beyond the endpoint tables, in its `endpoints.ts`: plain data, since the stand-in reads it too.
 * `port` tells the stand-in where to listen, unless it is that of the micro-services; `null` is a unit's own server.
 */
export type OwnEndpoints = Record<
  string,
  string | (Exclude<Endpoint, string> & { port?: (typeof ports)[keyof typeof ports] | null })
>

export type Data = object | string
export type Headers = Record<string, string>

export interface RequestOptions {
  /** Shows the loading indicator while the request runs. */
  isLoading?: boolean
  /** The indicator blocks touches. */
  mask?: boolean
  method?: string
  header?: Headers
  /** The query follows "&" instead of "?"; by itself so when the path holds a "?" already. */
  widthAction?: boolean
}
