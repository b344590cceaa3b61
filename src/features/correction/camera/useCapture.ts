import { computed, reactive, ref, useId } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onHide, onLoad, onShow, onUnload, relaunch, replacePage, useSnapshot, vouched } from '@/core/pages'
import { failingWith, tellFailure } from '@/core/server'
import { useAction, useTimer } from '@/core/use'
import { device, keepScreenOn } from '@/platform/device'
import { removeFile } from '@/platform/files'
import { closeCamera, myCamera, openCamera } from '@/platform/rollCallCamera'
import { playPrompt } from '@/platform/tones'
import { hintOf } from './hints'
import { follow, type News, newSequence, type Order } from './sequence'
import { uploadCapture } from './uploadCapture'

const rollCallPage = 'pages/shejiao/location'

/** Films whoever reads the number aloud, and brings photo and video to the server. */
export function useCapture() {
  const num = ref('')
  onLoad((query) => {
    num.value = query.num ?? ''
  })

  const viewId = useId()
  const sequence = reactive(newSequence(device.platform === 'ios', Date.now()))
  const clock = useTimer()
  let stopPrompt = () => {}

  const hands: Record<Order, () => unknown> = {
    takePhoto: () => myCamera.takePhoto(),
    playPrompt() {
      stopPrompt = playPrompt(() => hear({ msg: 'promptEnded' }))
    },
    startRecorder: () => myCamera.startRecorder(),
    getDecibels: async () => hear({ msg: 'decibels', ...(await myCamera.getDecibels()) }),
    stopRecorder: () => myCamera.stopRecorder(),
    finishRecord: () => myCamera.finishRecord(),
    tellEnd: () => showToast('录像结束，请提交...'),
  }

  /** Also what was read too quietly. Nobody needs it once the camera is closed: then it was sent, or never will be. */
  const written: string[] = []

  function hear(news: News) {
    if ('path' in news) written.push(news.path)
    // The phone may still tell what it saw before the camera was closed.
    if (!isGoingOn) return
    for (const order of follow(sequence, news, Date.now())) void obey(order)
  }

  function giveUp(failure: unknown) {
    console.warn('The camera has failed', failure)
    hear({ msg: 'broken' })
  }

  async function obey(order: Order) {
    try {
      await hands[order]()
    } catch (failure) {
      // One reading of many may be missing.
      if (order !== 'getDecibels') giveUp(failure)
    }
  }

  // A capture is taken without a break, or the roll call begins anew: also after a reload.
  const visit = useSnapshot(() => ({ hasBegun: false }))
  let isGoingOn = false

  async function beginAnew() {
    await relaunch(rollCallPage)
    showToast('录像中断，没有提交，请重新开始', { duration: 4000 })
  }

  onShow(() => {
    if (visit.hasBegun) return beginAnew()
    visit.hasBegun = isGoingOn = true
    clock.every(100, () => hear({ msg: 'tick' }))
    return openCamera(viewId, hear).catch(giveUp)
  })

  function stop() {
    isGoingOn = false
    clock.stop()
    stopPrompt()
    return closeCamera().finally(() => written.splice(0).forEach(removeFile))
  }
  onHide(stop)
  onUnload(stop)
  onUnload(keepScreenOn())

  const isUnsent = ref(false)
  const { run: submit, busy: isUploading } = useAction(async () => {
    const percent = ref(0)
    // A phone tells nothing before the end.
    const title = () => `上传中...${percent.value ? `上传进度：${percent.value}%` : ''}`
    /** On a slow line people stop waiting and send it again: the first to arrive leads on. */
    async function upload() {
      const course = uploadCapture(sequence.photoPath, sequence.videoPath, (now) => {
        percent.value = now
      })
      const stored = await failingWith('提交失败，请重试', course)
      if (isGoingOn) await replacePage(rollCallPage, vouched({ facial: '1', ...stored, num: num.value }))
    }
    isUnsent.value = true
    await whileLoading(upload, { title, mask: false }).catch(tellFailure)
  })

  const isReady = computed(() => sequence.phase === 'taken' && !isUploading.value)
  const confirm = () => (isReady.value ? submit() : showToast('请按屏幕提示进行操作'))

  const hint = computed(() => {
    if (sequence.isLate) return '相机没有反应，请重新开始点名'
    if (isUploading.value) return '正在提交，请稍候'
    if (isUnsent.value) return '还没有提交成功，请再点一次右上角的“确定”'
    if (!num.value && sequence.phase !== 'taken') return '网络中断，没有取到要读的数字，请重新点名'
    return hintOf(sequence)
  })
  const canRestart = computed(() => sequence.isLate || sequence.phase === 'broken' || !num.value)
  const restart = () => replacePage(rollCallPage)

  return { num, viewId, sequence, isReady, hint, confirm, canRestart, restart }
}
