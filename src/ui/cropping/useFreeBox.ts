import Cropper from 'cropperjs'
import { type Ref, ref, watch } from 'vue'
import type { LocalPhoto } from '@/platform/photos'
import { cutOut } from './cutOut'

/** What people have cut out, and the size of the box that they saw around it. */
export type Cropped = Required<Pick<LocalPhoto, 'file' | 'box'>>

/** Between the picture's edge and the box that people find. */
const margin = 8
/** A box no smaller than the fingers that hold it. */
const smallest = 64
/** In pixels: enough for a printed photo, and little enough for a slow network. */
const longestSide = 2000

/** Shows the picture in `stage`, with a box that people move and draw to any shape, or to a square of `side` pixels. */
export function useFreeBox(
  stage: Readonly<Ref<HTMLElement | null>>,
  picture: HTMLImageElement,
  side?: number,
) {
  let cropper: Cropper
  const isReady = ref(false)

  watch(
    stage,
    (place, _, onGone) => {
      if (!place) return
      place.append(picture)
      const made = new Cropper(picture, {
        viewMode: 1,
        dragMode: 'move',
        autoCropArea: 1,
        aspectRatio: side && 1,
        minCropBoxWidth: smallest,
        minCropBoxHeight: smallest,
        toggleDragModeOnDblclick: false,
        // In a window of another size it begins anew: its own sums go wrong there.
        restore: false,
        checkCrossOrigin: false,
        // Browsers turn a photo by themselves as its camera was held.
        checkOrientation: false,
        ready() {
          frameAll()
          isReady.value = true
        },
      })
      cropper = made
      onGone(() => {
        isReady.value = false
        made.destroy()
      })
    },
    { flush: 'post' },
  )

  function frameAll() {
    const { left, top, width, height } = cropper.getCanvasData()
    const inset = Math.min(margin, width / 4, height / 4)
    const box = { width: width - 2 * inset, height: height - 2 * inset }
    if (side) box.width = box.height = Math.min(box.width, box.height)
    cropper.setCropBoxData({
      left: left + (width - box.width) / 2,
      top: top + (height - box.height) / 2,
      ...box,
    })
  }

  function reset() {
    cropper.reset()
    frameAll()
  }

  /** Shows the whole picture again, after a turn has changed its shape. */
  function showWhole() {
    const room = cropper.getContainerData()
    const { naturalWidth, naturalHeight } = cropper.getCanvasData()
    const scale = Math.min(room.width / naturalWidth, room.height / naturalHeight)
    const width = naturalWidth * scale
    cropper.setCanvasData({
      width,
      left: (room.width - width) / 2,
      top: (room.height - naturalHeight * scale) / 2,
    })
  }

  /** A quarter clockwise; the box stays over what it showed. */
  function turn() {
    const { x, y, width, height } = cropper.getData()
    const { naturalHeight } = cropper.getCanvasData()
    cropper.clear().rotate(90)
    showWhole()
    cropper.crop().setData({ x: naturalHeight - y - height, y: x, width: height, height: width })
  }

  async function cut(): Promise<Cropped> {
    const { x, y, width, height, rotate } = cropper.getData()
    const turned = cropper.getCanvasData()
    const part = {
      width,
      height,
      density: Math.min(1, (side ?? longestSide) / Math.max(width, height)),
      picture: { width: picture.naturalWidth, height: picture.naturalHeight, turns: rotate / 90 },
      centre: { x: turned.naturalWidth / 2 - x, y: turned.naturalHeight / 2 - y },
    }
    const { width: boxWidth, height: boxHeight } = cropper.getCropBoxData()
    const file = await cutOut(picture, part, `${Date.now()}.jpg`)
    return { file, box: { width: boxWidth, height: boxHeight } }
  }

  return { isReady, reset, turn, cut }
}
