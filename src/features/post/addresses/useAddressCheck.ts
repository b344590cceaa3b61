import { givenUp, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { askServer, endpointTable, messageOf } from '@/core/server'
import { popupAlterHtml } from '@/ui'
import { agreed } from './addressBook'

const asMarkup = (text: string) => text.replace(/\r?\n/g, '<br>').replace(/ /g, '&nbsp;')

/** `check(address, next)` goes on when a letter to this address would arrive; otherwise people read what is wrong with it. */
export function useAddressCheck() {
  const goOn = useGoOn()

  const explain = (failure: unknown) =>
    popupAlterHtml.show({
      title: '温馨提示',
      msg: asMarkup(messageOf(failure, '网络连接失败，请稍后重试')),
      cancelLabel: null,
      successLabel: '我知道了',
    })

  return async function check(address: string, next: () => unknown) {
    try {
      await whileLoading(() => agreed(askServer(endpointTable.mail_address_isExist, { address })))
    } catch (failure) {
      if (failure === givenUp) throw failure
      return goOn(() => explain(failure))
    }
    await goOn(next)
  }
}
