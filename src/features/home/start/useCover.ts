import { reactive } from 'vue'

/** Something that lies over the whole screen; whoever opens it can wait until it is closed. */
export function useCover() {
  let tellClosed = () => {}
  const cover = reactive({
    isOpen: false,
    open() {
      cover.isOpen = true
      return new Promise<void>((resolve) => {
        tellClosed = resolve
      })
    },
    close() {
      cover.isOpen = false
      tellClosed()
    },
  })
  return cover
}
