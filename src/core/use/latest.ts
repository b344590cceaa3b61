/**
 * Of several calls only the newest one is answered: `take` gets its reply, and it alone can fail. An overtaken call ends
 * at once and without either, so nothing old is shown and nothing keeps waiting for it.
 */
export function latestOnly<Args extends unknown[], Reply>(
  ask: (...args: Args) => Promise<Reply>,
  take: (reply: Reply) => void,
) {
  let endNewest = () => {}

  return (...args: Args) =>
    new Promise<void>((end, fail) => {
      endNewest()
      endNewest = end
      ask(...args)
        .then((reply) => endNewest === end && take(reply))
        .then(() => end(), fail)
    })
}
