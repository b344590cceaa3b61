/** On a slow network the family reaches home without pictures. */
const longest = 2500

/** One wait for all pictures of a start. It begins now, and people can `end` it sooner. */
export function beginPatience() {
  let end = () => {}
  const over = new Promise<undefined>((resolve) => {
    end = () => resolve(undefined)
  })
  setTimeout(end, longest)

  /** What is there already, or arrives while patience lasts; else nothing. */
  const inTime = <T>(arrival: Promise<T>) => Promise.race([arrival, over])

  return { inTime, end }
}
