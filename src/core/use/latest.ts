/**
 * Of several calls only the newest one is answered: `take` gets its reply, and it alone can fail. An overtaken call ends
 * at once and without either, so nothing old is shown and nothing keeps waiting for it. `end()` does the same to the
 * newest one, when its answer is not wanted any more.
 */
export function latestOnly<Args extends unknown[], Reply>(
  ask: (...args: Args) => Promise<Reply>,
  take: (reply: Reply) => void,
) {
  let endNewest = () => {}

  const call = (...args: Args) =>
    new Promise<void>((end, fail) => {
      endNewest()
      endNewest = end
      ask(...args)
        .then((reply) => endNewest === end && take(reply))
        .then(() => end(), fail)
    })

  function end() {
    endNewest()
    endNewest = () => {}
  }
  return Object.assign(call, { end })
}
