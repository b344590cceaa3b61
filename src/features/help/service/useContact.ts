import { computed } from 'vue'
import { orElse, showToast, whileLoading } from '@/core/notices'
import { onLoad, useGoOn } from '@/core/pages'
import { askServer, endpointTable } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { copyText } from '@/platform/clipboard'
import { downloadFile, saveImageToPhotosAlbum } from '@/platform/files'

interface ServiceInfo {
  wxNumber?: string
  remark?: string
  qrCodeUrl?: string
  phoneNumber?: string
}

export function useContact() {
  const { record, state, load } = useRecord(async () => {
    const way = { by: 'http2', method: 'GET' } as const
    return (await askServer<ServiceInfo | null>(endpointTable.serveInfo, {}, way)).result
  })
  onLoad(() => load())
  const contact = computed(() => {
    const { wxNumber = '', remark = '', qrCodeUrl = '', phoneNumber = '' } = record.value ?? {}
    return { wechatNum: wxNumber, remark, wechatImg: qrCodeUrl, phoneNum: phoneNumber }
  })

  async function copyNumber(text: string) {
    const said = await copyText(text).then(
      () => '复制成功',
      () => '复制失败',
    )
    showToast(said)
  }

  const goOn = useGoOn()
  const { run: saveImg } = useAction(async (address: string) => {
    if (!address) return showToast('下载图片失败')
    const picture = await whileLoading(() => downloadFile(address)).catch(orElse(''))
    await goOn(() => save(picture))
  })

  async function save(picture: string) {
    if (!picture) return showToast('图片下载失败')
    const said = await saveImageToPhotosAlbum(picture).then(
      () => '已保存到系统相册',
      () => '保存失败',
    )
    showToast(said)
  }

  return { contact, state, load, copyNumber, saveImg }
}
