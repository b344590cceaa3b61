import { events } from '@/core/events'
import { returnFloat } from '@/core/format'
import { openPath } from '@/core/pages'
import { walletBalances } from '@/features/money/wallet'
import { initPushReceiver, type PushPayload } from '@/platform/push'
import { keepPushAddress } from './pushAddress'

export function followPushes(allowed: Promise<void>) {
  void allowed.then(() => initPushReceiver(openPushed))
  keepPushAddress(allowed)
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
