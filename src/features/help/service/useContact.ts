/*
 * Loads the operator's contact details when the page opens and offers to copy a number or save the
 * QR code.
 */
import { computed } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { askResult, endpointTable } from '@/core/server'
import { useRecord } from '@/core/use'
import { copyAndTell, useSavePicture } from '@/ui'

interface ServiceInfo {
  wxNumber?: string
  remark?: string
  qrCodeUrl?: string
  phoneNumber?: string
}

export function useContact() {
  const { record, state, load } = useRecord(() =>
    askResult<ServiceInfo | null>(endpointTable.serveInfo, {}, { by: 'http2', method: 'GET' }),
  )
  onLoad(() => load())
  // Before the answer, and for each field missing from it, the page gets an empty string, so it
  // never has to handle undefined.
  const contact = computed(() => {
    const { wxNumber, remark, qrCodeUrl, phoneNumber } = record.value ?? {}
    return {
      wechatNum: wxNumber ?? '',
      remark: remark ?? '',
      wechatImg: qrCodeUrl ?? '',
      phoneNum: phoneNumber ?? '',
    }
  })

  const save = useSavePicture('保存失败')
  // Without an address there is nothing to fetch, so a toast takes the place of the attempt.
  const saveImg = (address: string) => (address ? save(address) : showToast('下载图片失败'))

  return { contact, state, load, copyNumber: copyAndTell, saveImg }
}
