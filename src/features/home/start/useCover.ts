import { shallowReactive } from 'vue'

/** Something that lies over the whole screen; whoever shows it can wait until it is closed. */
export function useCover<Content>() {
  let tellClosed = () => {}
  const cover = shallowReactive({
    content: undefined as Content | undefined,
    show(content: Content) {
      cover.content = content
      return new Promise<void>((resolve) => {
        tellClosed = resolve
      })
    },
    close() {
      cover.content = undefined
      tellClosed()
    },
  })
  return cover
}
