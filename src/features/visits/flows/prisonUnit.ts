import { showToast, whileLoading } from '@/core/notices'
import { api, messageOf, type OpenedUnit } from '@/core/server'
import { store } from '@/core/store'
import { popupAlterHtml } from '@/ui'
import { isTakingBookings } from './openTime'

/** Some units want a text to be read first; true once that is confirmed. */
const acknowledged = (text: string) =>
  new Promise<boolean>((answer) => {
    const success = (close: () => void) => {
      answer(true)
      close()
    }
    popupAlterHtml.show(
      { title: '温馨提示', msg: text, cancelLabel: null, successLabel: '我已了解', success },
      () => answer(false),
    )
  })

export async function admits({ syouid, syouname, reminder }: OpenedUnit) {
  if (reminder && !(await acknowledged(reminder))) return false
  return whileLoading(async () => (await isServed(syouid, syouname)) && (await isTakingBookings(syouid)))
}

async function isServed(syoufk: string, name: string) {
  try {
    const phone = store.familyinfo.phone ?? ''
    const { result } = await api.familyphone.check_syou_open_status({ syoufk, phone })
    if (['Y', 'W'].includes(result.isopen)) return true
    showToast(`${name}尚未开通视讯电话预约服务,请重新选择`)
  } catch (failure) {
    showToast(messageOf(failure, '网络连接失败'))
  }
  return false
}
