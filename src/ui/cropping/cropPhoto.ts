import { createApp } from 'vue'
import PhotoCropper from './PhotoCropper.vue'
import type { Cropped } from './useFreeBox'

/** Lays the picture over the page; answers what people cut out, and nothing when they cancel. */
export const cropPhoto = (picture: HTMLImageElement, side?: number) =>
  new Promise<Cropped | undefined>((answer) => {
    const place = document.createElement('div')
    const cropper = createApp(PhotoCropper, {
      picture,
      side,
      onAnswer: answer,
      onClosed() {
        cropper.unmount()
        place.remove()
      },
    })
    document.querySelector('#app')?.append(place)
    cropper.mount(place)
  })
