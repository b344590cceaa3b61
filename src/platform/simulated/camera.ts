/*
 * Stands in for the phone's camera and album in a browser, and gives files, or an empty list when
 * people cancel. `takePhoto` shows a sheet whose buttons yield a frame of the live video, a
 * sample, or what `choosePhotos` gets from the file chooser. The stream runs until the sheet is
 * done.
 */
import { faces, photoFile } from './picture'
import { askInSheet, element } from './sheet'

type Shots = Record<string, () => Promise<File>>

const people: Shots = {
  示例照片: () => faces(1),
  '示例照片（两张脸）': () => faces(2),
  '示例照片（没有脸）': () => faces(0),
}

/** The computer's camera; where there is none, samples and files do. */
export async function takePhoto(title = '模拟相机', samples = people): Promise<File[]> {
  const stream = await navigator.mediaDevices?.getUserMedia({ video: true }).catch(() => undefined)
  const view = element('video')
  Object.assign(view, { playsInline: true, muted: true, autoplay: true, srcObject: stream ?? null })
  const shots: Shots = stream ? { 拍照: () => photoFile(frame(view), 'camera.jpg'), ...samples } : samples
  try {
    return await askInSheet<File[]>({
      title,
      text: stream ? '' : '这台电脑没有可用的摄像头',
      content: stream && view,
      buttons: {
        ...Object.fromEntries(
          Object.entries(shots).map(([label, take]) => [label, async () => [await take()]]),
        ),
        从文件选择: () => choosePhotos(1),
        取消: [],
      },
    })
  } finally {
    // Also when a shot fails; otherwise the computer's camera would stay on.
    for (const track of stream?.getTracks() ?? []) track.stop()
  }
}

/**
 * The size is set before drawing, because setting it empties a canvas.
 */
function frame(view: HTMLVideoElement) {
  const canvas = element('canvas')
  canvas.width = view.videoWidth
  canvas.height = view.videoHeight
  canvas.getContext('2d')?.drawImage(view, 0, 0)
  return canvas
}

export function choosePhotos(count: number): Promise<File[]> {
  const input = element('input')
  Object.assign(input, { type: 'file', accept: 'image/*', multiple: count > 1 })
  return new Promise((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    // A closed chooser fires no `change`, so the promise would stay pending without this.
    input.addEventListener('cancel', () => resolve([]))
    input.click()
  })
}
