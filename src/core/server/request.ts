import { store } from '@/core/store'
import { settings } from '@/settings'
import { strEnc } from './cipher'
import { endpointTable, ports } from './endpoints'
import { send } from './send'
import type { Data, Endpoint, Headers, Mode, RequestOptions, UrlSpec } from './types'

const form = 'application/x-www-form-urlencoded'
const json = 'application/json;charset=UTF-8'

interface Caller {
  phone?: string
  password?: string
  family?: string
}

interface Service {
  port: string
  headers: (encrypt: Mode, caller: Caller) => Headers
  method?: string
  /** Given headers are laid over the service's own one by one; elsewhere they replace them all. */
  mergesHeaders?: boolean
  /** For endpoints that name none. */
  mode?: Mode
  inQuery?: readonly string[]
  tellsClient?: boolean
}

const asForm = (encrypt: Mode): Headers => ({ 'Content-Type': form, encrypt })

const asFamilysForm = (encrypt: Mode, { family = '' }: Caller): Headers => ({
  ...asForm(encrypt),
  authorization: family,
})

const byPassword = (encrypt: Mode, { phone = '', password = '' }: Caller): Headers => ({
  'Content-Type': json,
  SYS_SIGN: 'APP',
  PHONE: strEnc(phone),
  PASSWORD: strEnc(password),
  encrypt,
})

const byFamily = (encrypt: Mode, { family }: Caller): Headers => ({
  'Content-Type': json,
  SYS_SIGN: 'APP',
  ...(family ? { authorization: family } : {}),
  encrypt,
})

const functions = {
  http: { port: ports.http_base, headers: asForm, mode: '' },
  httpOfFamily: { port: ports.http_base, headers: asFamilysForm, mode: '' },
  http1: { port: ports.http1, headers: byPassword },
  http2: { port: ports.http2, headers: byPassword },
  httpbd: { port: ports.httpbd, headers: byPassword },
  http3: { port: '', headers: asForm, mode: '' },
  http4: { port: ports.http1, headers: () => ({ 'Content-Type': form }) },
  http5: { port: ports.http5, headers: byFamily, mergesHeaders: true },
  httpJk: { port: ports.http5, headers: byFamily, method: 'POST' },
  httpWQ: { port: ports.httpWQ, headers: byFamily, inQuery: ['GET', 'DELETE'], tellsClient: false },
  ajax: { port: ports.http5, headers: byFamily, method: 'POST', mergesHeaders: true },
} satisfies Record<string, Service>

type Name = keyof typeof functions

export function getUrlEncrypt(endpoint: Endpoint): UrlSpec {
  const { url, encrypt = '', unEncryptKey = [] } = typeof endpoint === 'string' ? { url: endpoint } : endpoint
  return { url, encrypt, unEncryptKey }
}

function request<T>(
  name: Name,
  endpoint: Endpoint,
  data?: Data,
  options: RequestOptions = {},
  caller: Caller = {},
  base = settings.server + functions[name].port,
) {
  const service: Service = functions[name]
  const spec = getUrlEncrypt(endpoint)
  spec.encrypt ||= service.mode ?? 'head'
  const own = service.headers(spec.encrypt, caller)
  const header = service.mergesHeaders ? { ...own, ...options.header } : (options.header ?? own)
  return send<T>({
    base,
    endpoint: spec,
    data,
    options: { ...options, method: options.method ?? service.method ?? 'GET', header },
    inQuery: service.inQuery ?? ['GET'],
    tellsClient: service.tellsClient ?? true,
  })
}

const signedIn = (): Caller => ({ family: store.familyinfo.id })

const anonymous =
  (name: Name) =>
  <T = unknown>(url: Endpoint, data?: Data, options?: RequestOptions) =>
    request<T>(name, url, data, options)

const withPassword =
  (name: Name) =>
  <T = unknown>(url: Endpoint, data?: Data, options?: RequestOptions, phone?: string, password?: string) =>
    request<T>(name, url, data, options, { phone, password })

const ofFamily =
  (name: Name) =>
  <T = unknown>(url: Endpoint, data: Data = {}, options?: RequestOptions) =>
    request<T>(name, url, data, options, signedIn())

/** The older form services. A record in a field travels as JSON. */
export const http = anonymous('http')
/** The same for what is the family's alone: they hear who asks. */
export const httpOfFamily = ofFamily('httpOfFamily')
/** Banners. */
export const http4 = anonymous('http4')
/** Articles, notices and updates. */
export const http1 = withPassword('http1')
/** Call records, tariffs, customer service, agreement texts. */
export const http2 = withPassword('http2')
/** Wallet accounts. */
export const httpbd = withPassword('httpbd')
/** The community's channels. */
export const httpJk = ofFamily('httpJk')
/** Countdown days, notes, calendar articles. */
export const httpWQ = ofFamily('httpWQ')

/** A unit's own server, whose address the main server hands out. */
export const http3 = <T = unknown>(base: string, url: Endpoint, data?: Data, options?: RequestOptions) =>
  request<T>('http3', url, data, options, {}, base)

/** The micro-services. `authorization` is the family's id; `asFields` sends a form instead of JSON. */
export function http5<T = unknown>(
  url: Endpoint,
  data?: Data,
  options: RequestOptions = {},
  authorization?: string,
  asFields = false,
) {
  const header = asFields ? { 'Content-Type': form, ...options.header } : options.header
  return request<T>('http5', url, data, { ...options, header }, { family: authorization })
}

type EndpointKey = keyof typeof endpointTable

interface AjaxRequest {
  url?: Endpoint
  urlKey?: EndpointKey
  data?: Data
  options?: RequestOptions
  header?: Headers
  port?: string
}

/** Daily sign-in, gold and calendar counts. */
export function ajax<T = unknown>({ url, urlKey, data, options, header, port = ports.http5 }: AjaxRequest) {
  const endpoint = url ?? (urlKey && endpointTable[urlKey])
  if (!endpoint) throw new Error('ajax needs `url` or `urlKey`')
  return request<T>(
    'ajax',
    endpoint,
    data,
    { ...options, header: { ...options?.header, ...header } },
    signedIn(),
    settings.server + port,
  )
}

/** As `http2`, for paths that bring their query along: it is read into the data, so that it can be enciphered. */
export function phttp<T = unknown>(
  url: Endpoint,
  data?: Data,
  method = 'GET',
  phone?: string,
  password?: string,
) {
  const spec = getUrlEncrypt(url)
  const start = spec.url.indexOf('?') + 1
  if (method === 'GET' && start) {
    data = Object.fromEntries(new URLSearchParams(spec.url.slice(start).replace(/\+/g, '%2B')))
    spec.url = spec.url.slice(0, start)
  }
  return http2<T>(spec, data, { method }, phone, password)
}

export const httpHelper = { http: phttp }
