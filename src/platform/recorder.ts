import { clearGround } from './clearGround'
import { documentPath } from './files'
import { followReports } from './reports'
import { recorderView, shortVideos } from './vendors'

export { recorderView } from './vendors'

export interface Clip {
  /** Milliseconds. */
  clipDuration: number
}

interface RecorderNews {
  /** How long the clip has become, in milliseconds. */
  onProgress: number
  onComplete: Clip
  onMaxDuration: unknown
  /** The path of the joined recording. */
  onFinish: string
}

export type RecorderHooks = { [Name in keyof RecorderNews]: (data: RecorderNews[Name]) => void }

const recordConfig = { videoQuality: 3, gop: 100, videoCodec: 0, resolutionMode: 1 }

/**
 * Records up to `maxTime` milliseconds. The module has a limit of its own, a little above the page's. `onBroken` hears
 * that no news will come, also when the recorder had opened.
 */
export async function openRecorder(
  maxTime: number,
  hooks: RecorderHooks,
  onBroken: (failure: unknown) => void,
) {
  const hear = (news: unknown) => {
    const { type, data } = news as { type: keyof RecorderHooks; data: never }
    hooks[type]?.(data)
  }
  await recorderView.initRecordConfig(recordConfig)
  await recorderView.setMaxDuration({ duration: maxTime + 500 })
  followReports(recorderView.setRecordCallBack, {}, hear).catch(onBroken)
}

/** Shows the camera behind the element with this id, where nothing of the page may cover it. */
export async function startPreview(elementId: string) {
  clearGround(true)
  await recorderView.startPreview({ elementId })
}

export async function stopPreview() {
  clearGround(false)
  await recorderView.stopPreview()
}

const cropConfig = {
  frameRate: 20,
  gop: 100,
  videoQuality: 3,
  ratioMode: 2,
  resolutionMode: 2,
  scaleMode: 1,
  videoCodecs: 0,
  maxVideoDuration: 1_800_000,
  minVideoDuration: 5000,
  maxDuration: 1_800_000,
  videoWidth: 540,
  videoHeight: 960,
  cropMode: 0,
}

interface CroppedVideo {
  cropPath: string
  /** Milliseconds. */
  duration: number
}

/** What people make in the crop editor of a recording, or of a video from the album; nothing when they give up. */
export async function cropVideo(filePath?: string): Promise<CroppedVideo | undefined> {
  const outputPath = await documentPath(`cutVideo_${Date.now()}.mp4`)
  const recorded = filePath ? { filePath, videoCodec: 0, ratio: 2 } : {}
  return new Promise((resolve, reject) => {
    const hear = (news: unknown) => {
      const { type, data } = news as { type: string; data: CroppedVideo }
      if (type === 'onCropSuccess') resolve(data)
      else if (type === 'onCropCancel') resolve(undefined)
    }
    const options = { ...cropConfig, outputPath, ...recorded }
    followReports(shortVideos.startCrop, options, hear).catch(reject)
  })
}
