/** Behind an `await` of it nothing runs once the page is gone. */
export const alive = <T>(page: AbortSignal, work: T | Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    Promise.resolve(work).then(
      (answer) => page.aborted || resolve(answer),
      (failure) => page.aborted || reject(failure),
    )
  })

export const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds))

/** What the network brings in time, else nothing: the family does not wait for a picture. */
export const inTime = <T>(milliseconds: number, work: Promise<T>) =>
  Promise.race([work.catch(() => undefined), wait(milliseconds).then(() => undefined)])
