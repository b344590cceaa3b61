let end = () => {}
let drawn: Promise<void> = Promise.resolve()

/** What a slow phone takes longer for than a frame, as starting a request, waits until the first page is drawn. */
export const firstDrawing = () => drawn

export function beginDrawing() {
  drawn = new Promise((resolve) => {
    end = resolve
  })
}

export const endDrawing = () => end()
