import { isRefusal } from '@/core/server'

/**
 * Changes something of an order, and fails unless that was done. An answer may get lost on its way, so without a yes the
 * server `tells` what has become of it; `unclear` is said when it cannot.
 */
export async function carryOut(
  send: () => Promise<unknown>,
  { isDone, unclear }: { isDone: () => Promise<boolean>; unclear: string },
) {
  try {
    await send()
  } catch (failure) {
    if (await isDone().catch(() => false)) return
    throw isRefusal(failure) ? failure : { message: unclear }
  }
}
