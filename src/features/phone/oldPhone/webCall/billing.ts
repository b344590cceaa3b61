import { settings } from '@/settings'
import { endpoints } from '../endpoints'

const balanceUsedUp = '90010001'

/** Has one minute deducted; answers whether the money is used up. A request that fails ends no call. */
export async function deductMinute() {
  try {
    const reply = await fetch(settings.billingServer + endpoints.deductByEaachMinute.url, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json;charset=UTF-8',
        SYS_SIGN: 'APP',
        IDCARD: settings.billingIdcard,
        PASSWORD: settings.billingPassword,
      },
      // The service expects this number for every room.
      body: JSON.stringify({ roomNum: '110' }),
    })
    return String((await reply.json()).status) === balanceUsedUp
  } catch (failure) {
    console.warn('A minute was not deducted', failure)
    return false
  }
}
