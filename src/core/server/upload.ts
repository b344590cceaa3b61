import { store } from '@/core/store'
import { device } from '@/platform/device'
import { readFile } from '@/platform/download'
import { settings } from '@/settings'
import { ports } from './endpoints'
import { withoutGaps } from './gaps'
import { getUrlEncrypt } from './request'
import { parsed, unreachable } from './send'
import { transferForm } from './transport'
import type { Endpoint, Failure, Reply } from './types'

export interface Upload {
  /** The file itself, or an address that a picker or recorder gave. */
  filePath: string | File
  /** Further fields of the form. */
  formData?: Record<string, string>
  /** The file's name in the form. */
  name?: string
  /** Milliseconds. */
  timeout?: number
  /** From 0 to 100. */
  onProgress?: (percent: number) => void
}

/** Sends a file as a form. Resolves with whatever the server answers: the caller looks at `status` or `code`. */
export async function upload<T = unknown>(endpoint: Endpoint, wish: Upload): Promise<Reply<T>> {
  const { filePath, formData: fields = {}, name: part = 'file', timeout = 1_000_000, onProgress } = wish
  const { id } = store.familyinfo
  const bytes = typeof filePath === 'string' ? await readFile(filePath).catch(unreachable) : filePath
  if (bytes.size > device.largestUpload)
    throw { message: '文件太大，手机传不上去，请换一个小一些的' } satisfies Failure
  const answer = await transferForm({
    url: settings.server + ports.http5 + getUrlEncrypt(endpoint).url,
    headers: { SYS_SIGN: 'APP', ...(id ? { authorization: id } : {}) },
    timeout,
    fields,
    file: { part, name: nameFor(filePath, bytes.type), bytes },
    onProgress,
  }).catch(unreachable)
  const reply = parsed(answer.body)
  if (!reply || typeof reply !== 'object') throw { errMsg: 'empty reply' } satisfies Failure
  return withoutGaps(reply as Reply<T>)
}

/**
 * The server reads the kind of a file from its name; addresses inside the app have none. The rest of it is new, since
 * phones write Chinese letters and quotes into the form in a way that spoils it.
 */
function nameFor(file: string | File, type: string) {
  const own = /\.(\w+)$/.exec(typeof file === 'string' ? file : file.name)?.[1]
  const kind = own ?? /\/(\w+)/.exec(type)?.[1] ?? 'jpg'
  return `${Date.now()}.${kind === 'jpeg' ? 'jpg' : kind}`
}
