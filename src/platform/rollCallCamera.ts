import { clearGround } from './clearGround'
import { device } from './device'
import { documentPath } from './files'
import { followReports } from './reports'
import { myCamera } from './vendors'

export { myCamera } from './vendors'

export type CameraNews =
  /** Of an iPhone alone: the video's file is ready. */
  | { msg: 'startPreview' | 'startRecord' | 'finishRecord' }
  /** How many are in view; again and again while the camera is on. */
  | { msg: 'faces'; count: number }
  /** Where the photo or the video lies on the phone. */
  | { msg: 'takePhoto' | 'stopRecord'; path: string }

let isOpen = false

/**
 * Shows the camera behind the element with this id, where nothing of the page may cover it. Fails when it cannot be
 * opened, or breaks down later.
 */
export async function openCamera(elementId: string, onCamera: (news: CameraNews) => void) {
  isOpen = true
  clearGround(true)
  if (device.platform === 'ios') {
    const photoPath = await documentPath('sj_recoder.png')
    const videoPath = await documentPath('sj_cutVideo.mp4')
    await myCamera.setPath({ photoPath, videoPath })
  }
  // People may have left meanwhile.
  if (!isOpen) return
  const view = { cameraWidth: '640', cameraHeight: '480', elementId }
  await followReports(myCamera.open, view, (news) => onCamera(news as CameraNews))
}

/** Lets go of camera and microphone. */
export async function closeCamera() {
  isOpen = false
  clearGround(false)
  await myCamera.close()
}
