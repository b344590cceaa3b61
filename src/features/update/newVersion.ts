import { endpointTable, type Failure, http1, type Reply } from '@/core/server'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { settings } from '@/settings'

export interface NewVersion {
  isForced: boolean
  notes: string
  /** Address of the installation package; iPhones get theirs from the store. */
  packageAddress: string
}

interface Release {
  REMARK?: string
  DOWADD?: string
  /** 0: people may wait with it. 1: they may not; for Android anything else says so, too. */
  ISUPDATE?: string | number
  VERSION_NUM?: string
  PLATFORM?: string
}

/** What the server offers in place of the running version, if anything. */
export async function findNewVersion(): Promise<NewVersion | undefined> {
  const url = `${endpointTable.getForceUpdate}${store.versionName}`
  const release = device.platform === 'ios' ? await forIphone(url) : await forAndroid(url)
  return (
    release && {
      isForced: String(release.ISUPDATE) !== '0',
      notes: release.REMARK ?? '',
      packageAddress: release.DOWADD ?? '',
    }
  )
}

/** What is installed must not have been exchanged on its way: it comes over https, or from the app's own server. */
export function isSafeSource(packageAddress: string) {
  try {
    const { protocol, hostname } = new URL(packageAddress)
    const server = new URL(settings.server, location.href)
    return protocol === 'https:' || (protocol === server.protocol && hostname === server.hostname)
  } catch {
    return false
  }
}

async function forIphone(url: string) {
  const { code, result, msg } = (await http1<Release | null>(url)) as Reply<Release | null> & { msg?: string }
  if (code !== 200) throw { message: msg } satisfies Failure
  const isNew = result?.PLATFORM === 'ios' && result.VERSION_NUM !== store.versionName
  return isNew && ['0', '1'].includes(String(result.ISUPDATE)) ? result : undefined
}

/** Here "nothing new" may come as a refusal, with the code 500, and a missing record also as a text. */
async function forAndroid(url: string) {
  const { phone } = store.familyinfo
  const reply = await http1<Release | string | null>(url, undefined, {}, phone, store.pwd).catch(
    (failure: Partial<Reply<Release>>) => {
      if (failure.code === 500 || failure.result) return failure
      throw failure
    },
  )
  // A gateway's error has told nothing.
  if (reply.code == null && Number(reply.status) >= 400) throw reply
  const release = reply.code !== 500 && typeof reply.result === 'object' ? reply.result : undefined
  // An empty record offers nothing, and must not lock people out of the app.
  return release && `${release.DOWADD ?? ''}${release.ISUPDATE ?? ''}` ? release : undefined
}
