import { ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onVouched, replacePage, useGoOn } from '@/core/pages'
import { accepted, httpHelper, olderTable, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { asBase64Upload, takePhotos } from '@/ui'
import { endpoints } from '../endpoints'

const below = (limit: number) => Math.floor(Math.random() * limit)

async function uploadFace(path: string) {
  const fileName = `headerimg${Date.now()}${below(10)}${below(100)}${below(1000)}.png`
  const photo = { ...(await asBase64Upload(path, fileName)), uploadType: 1 }
  return accepted(await httpHelper.http<string>(olderTable.UploadApi, photo, 'POST')).result
}

function ownIdentity() {
  const { idcard: idcardNumber, name: idcardUsername, phone } = store.familyinfo
  return { idcardNumber, idcardUsername, phone }
}

/** A face photo, saved for the family itself unless the page before has seen somebody's identity card. */
export function useFaceRecord() {
  /** Where the photo lies on the phone, and on the server. */
  const photo = ref('')
  let headImgUrl = ''
  let holder: object = ownIdentity()
  const goOn = useGoOn()

  onVouched(({ idcardBUrl, idcardFUrl, idcardNumber, idcardUsername, phone }) => {
    holder = { idcardBUrl, idcardFUrl, idcardNumber, idcardUsername, phone }
  })

  async function upload() {
    try {
      headImgUrl = await whileLoading(() => uploadFace(photo.value), { title: '上传中' })
      showToast('上传成功')
    } catch (failure) {
      tellFailure(failure, '请求超时')
    }
  }

  const { run: take } = useAction(async () => {
    const [taken] = await takePhotos({ from: 'camera', isFront: true })
    if (!taken) return
    photo.value = taken.path
    await upload()
  })

  function discard() {
    URL.revokeObjectURL(photo.value)
    photo.value = headImgUrl = ''
  }

  const { run: keep } = useAction(async () => {
    if (!headImgUrl) await upload()
    if (!headImgUrl) return
    try {
      // Saving the same photo twice does no harm, so this wait can be given up like a look-up.
      accepted(
        await whileLoading(() =>
          httpHelper.http(endpoints.saveFaceRecord, { headImgUrl, ...holder }, 'POST'),
        ),
      )
    } catch (failure) {
      return tellFailure(failure, '请求超时')
    }
    showToast('保存成功')
    await goOn(() => replacePage('pages/video/record/record'))
  })

  return { photo, take, discard, keep }
}
