import { onMounted, ref, useId } from 'vue'
import { showToast, whileSending } from '@/core/notices'
import { onHide, onLoad, onShow, onUnload, replacePage, useGoOn, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { keepScreenOn } from '@/platform/device'
import { readFile } from '@/platform/download'
import { removeFile } from '@/platform/files'
import { keepFile } from '@/platform/keptFiles'
import { cropVideo, recorderView, startPreview, stopPreview } from '@/platform/recorder'
import { ask, inform, useLeaving } from '@/ui'
import { messageKinds } from '../../service'
import { replaceVideo } from '../../writing'
import { videoClock } from '../videoClock'
import { useCamera } from './useCamera'
import { useClips } from './useClips'
import { fittingSeconds, maxTimeOf, problemOf } from './videoLimits'

/** The app may have been left before the last video was sent. */
async function offerUnsent() {
  const { recording, video } = store.remarks_history
  if (!recording && !video) return
  const wish = {
    msg: '您上次录好的视频还没有发送，要接着发送吗？',
    cancelLabel: '重新拍摄',
    successLabel: '接着发送',
  }
  if (await ask(wish)) await replacePage(messageKinds.video.composer, vouched({ recording }))
}

/** For a new message, or with a `messageId` for one that waits to be paid. */
export function useRecorder() {
  let messageId: string | undefined
  onLoad((query) => {
    messageId = query.messageId
    if (!messageId) void offerUnsent()
  })
  const viewId = useId()
  const maxTime = maxTimeOf(store.videoDuration)
  const goOn = useGoOn()
  const camera = useCamera()
  /** What people tap to record before the camera is on would not be recorded. */
  const cameraState = ref<'opening' | 'on' | 'broken'>('opening')
  /** The clips as one file each time, to which people may come back from the crop editor. */
  const joined: string[] = []
  function cropJoined(path: string) {
    joined.push(path)
    void crop(path)
  }
  const recording = useClips(maxTime, cropJoined, giveUpCamera)

  function giveUpCamera(failure: unknown) {
    console.warn('The recorder has failed', failure)
    cameraState.value = 'broken'
    recording.rest()
  }

  /** Of a recording, or of a video from the album. */
  const { run: crop, busy: isCropping } = useAction(async function cut(recorded?: string): Promise<void> {
    recording.rest()
    try {
      const cropped = await cropVideo(recorded)
      if (!cropped) return recording.drop()
      const fitting = await whileSending(() => handOver(cropped), { title: '正在保存视频' })
      if (!fitting) return
      const msg = `视频太大，手机只能上传其中${fitting}秒，请剪短一些`
      if (await ask({ msg, successLabel: '剪短' })) return cut(recorded)
      recording.drop()
    } catch (failure) {
      console.warn('The video was not cropped', failure)
      showToast('视频处理失败，请重试')
    }
  })

  /** Answers how many seconds the phone can send, when these are too many. */
  async function handOver({ cropPath, duration }: { cropPath: string; duration: number }) {
    const check = (size?: number) => problemOf({ duration: Math.round(duration), size }, maxTime)
    // What is too long may be larger than the phone's memory, and is not read.
    const video = check(0) ? undefined : await readFile(cropPath).catch(() => undefined)
    removeFile(cropPath)
    const problem = check(video?.size)
    if (!video || problem) {
      recording.drop()
      return void showToast(problem)
    }
    const fitting = fittingSeconds({ duration, size: video.size })
    if (fitting) return fitting
    const kept = await keepFile(video).catch(() => '')
    if (!kept) return void inform('手机存储空间可能不足，清理后请再试一次', '保存文件到本地失败')
    replaceVideo(kept, videoClock(Math.round(duration) / 1000), messageId)
    await goOn(() => replacePage(messageKinds.video.composer, vouched({ messageId, recording: kept })))
  }

  useLeaving(() => {
    recording.rest()
    return Boolean(recording.currentDuration.value)
  }, '退出后录好的视频不会保存，确定退出吗？')

  const letScreenSleep = keepScreenOn()
  onMounted(() => camera.setBeauty(camera.beautyLevel.value))
  /** One that is broken stays so: people open the page anew. */
  function turnCamera(state: 'opening' | 'on') {
    if (cameraState.value !== 'broken') cameraState.value = state
  }
  onShow(() =>
    Promise.all([recording.opened, startPreview(viewId)]).then(() => turnCamera('on'), giveUpCamera),
  )
  onHide(() => {
    turnCamera('opening')
    recording.rest()
    return stopPreview()
  })
  onUnload(() => {
    recording.rest()
    recording.drop()
    joined.forEach(removeFile)
    letScreenSleep()
    void recorderView.setLight({ light: 'off' })
    return stopPreview()
  })

  return { viewId, maxTime, camera, cameraState, recording, crop, isCropping }
}
