/**
 * Of several calls only the newest one is answered. For an overtaken call the code behind its `await` never runs,
 * not even a `finally`, whether its reply comes or fails; so nothing old can be shown by mistake.
 */
export function latestOnly<Args extends unknown[], Result>(ask: (...args: Args) => Promise<Result>) {
  let newest = 0

  return (...args: Args) => {
    const own = ++newest
    return new Promise<Result>((resolve, reject) => {
      ask(...args).then(
        (reply) => own === newest && resolve(reply),
        (failure) => own === newest && reject(failure),
      )
    })
  }
}
