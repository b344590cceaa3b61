import { reactive, ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { endpointTable, http2 } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { copyText } from '@/platform/clipboard'
import { downloadFile, saveImageToPhotosAlbum } from '@/platform/files'

interface ServiceInfo {
  wxNumber?: string
  remark?: string
  qrCodeUrl?: string
  phoneNumber?: string
}

export function useContact() {
  const contact = reactive({ wechatNum: '', remark: '', wechatImg: '', phoneNum: '' })
  const failed = ref(false)

  async function load() {
    failed.value = false
    try {
      const { phone } = store.familyinfo
      const reply = await http2<ServiceInfo>(endpointTable.serveInfo, undefined, {}, phone, store.pwd)
      const { wxNumber = '', remark = '', qrCodeUrl = '', phoneNumber = '' } = reply.result ?? {}
      Object.assign(contact, { wechatNum: wxNumber, remark, wechatImg: qrCodeUrl, phoneNum: phoneNumber })
    } catch (failure) {
      console.warn('The ways to reach the service did not arrive', failure)
      failed.value = true
    }
  }
  onLoad(load)

  async function copyNumber(text: string) {
    const said = await copyText(text).then(
      () => '复制成功',
      () => '复制失败',
    )
    showToast(said)
  }

  const { run: saveImg } = useAction(async (address: string) => {
    if (!address) return showToast('下载图片失败')
    const picture = await whileLoading(() => downloadFile(address)).catch(() => '')
    if (!picture) return showToast('图片下载失败')
    const said = await saveImageToPhotosAlbum(picture).then(
      () => '已保存到系统相册',
      () => '保存失败',
    )
    showToast(said)
  })

  return { contact, failed, load, copyNumber, saveImg }
}
