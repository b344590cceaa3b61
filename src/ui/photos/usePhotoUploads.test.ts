// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createApp, h, ref } from 'vue'
import type { Photo } from './usePhotos'
import { reportPhotos, usePhotoUploads } from './usePhotoUploads'

/**
 * The timer fires after the promise callbacks already queued, so watchers and the awaits behind
 * them have run by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

/** A form with two slots, of which the second holds a photo on its way. */
function form() {
  const photo: Photo = { picture: 'blob:a', state: 'uploading', address: '', sent: 0 }
  const slots = [ref<Photo[]>([]), ref([photo])]
  const Slot = {
    props: ['at'],
    setup({ at }: { at: number }) {
      reportPhotos(slots[at]!)
      return () => null
    },
  }
  let uploads!: ReturnType<typeof usePhotoUploads>
  const app = createApp({
    setup() {
      uploads = usePhotoUploads()
      return () => slots.map((_, at) => h(Slot, { at }))
    },
  })
  app.mount(document.createElement('div'))
  const answers: boolean[] = []
  // The list stays empty as long as `photosReady` is pending, which tells waiting apart from an
  // answer of false.
  const send = async () => void answers.push(await uploads.photosReady())
  // The photo is read back through its ref: only a change made through this reactive proxy, not
  // through the plain object above, wakes `isUploading`.
  return { app, uploads, photo: slots[1]!.value[0]!, answers, send }
}

test.each([
  ['stored', true],
  ['failed', false],
] as const)(
  'a form waits for its photos; one that is %s in the end makes it ready: %s',
  async (state, isReady) => {
    const { uploads, photo, answers, send } = form()
    void send()
    await settled()
    expect([uploads.isUploading.value, answers]).toEqual([true, []])
    photo.state = state
    await settled()
    expect([uploads.isUploading.value, answers]).toEqual([false, [isReady]])
  },
)

test('a form that was left while it waited is never sent', async () => {
  const { app, photo, answers, send } = form()
  void send()
  // Unmounting stops the watcher on `isUploading`, so the change below releases nobody and
  // `photosReady` stays pending for good.
  app.unmount()
  photo.state = 'stored'
  await settled()
  expect(answers).toEqual([])
})
