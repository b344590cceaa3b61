let drawn: Promise<void> = Promise.resolve()

/** Starting a request takes a slow phone longer than a frame, so those of the first page wait until it is drawn. */
export const firstDrawing = () => drawn

/** Returns the function that ends the drawing. */
export function beginDrawing() {
  let end = () => {}
  drawn = new Promise((resolve) => {
    end = resolve
  })
  return end
}
