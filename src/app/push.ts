import { watch } from 'vue'
import { events } from '@/core/events'
import { returnFloat } from '@/core/format'
import { openPath } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { walletBalances } from '@/features/wallet'
import { getPushRegistrationId, initPushReceiver, type PushPayload } from '@/platform/push'

const afterSignIn = 5000

export function followPushes(allowed: Promise<void>) {
  void allowed.then(() => {
    void initPushReceiver(openPushed)
    void tellRegistrationId()
  })
  watch(
    () => store.familyinfo.phone,
    (phone) => phone && void tellRegistrationId(),
  )
}

/** A push with a message status waits until home is ready. */
export function openPushed({ type, page, msgstatus }: PushPayload) {
  const open = { information: () => openPath(page ?? ''), recharge: () => openWithBalance(page ?? '') }[type]
  if (!open) return
  if (msgstatus) events.once('pushMessage', () => void open())
  else void open()
}

async function openWithBalance(page: string) {
  try {
    const { balance } = await walletBalances()
    openPath(`${page}?yue=${returnFloat(balance)}`)
  } catch {
    console.warn('The balance for a pushed page did not arrive')
  }
}

async function tellRegistrationId() {
  const regid = await getPushRegistrationId().catch(() => '')
  if (!regid) return
  setTimeout(() => {
    const { id } = store.familyinfo
    const body = { id, regid }
    if (id) askServer(endpointTable.upload_push_registrationId, body).catch(() => {})
  }, afterSignIn)
}
