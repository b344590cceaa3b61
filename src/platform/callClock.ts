/** Hours, minutes and seconds, each in two digits. */
export const clockParts = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => String(Math.trunc(part)).padStart(2, '0'))

/** What a call that is going on shows: "05:07", and from its first hour "01:05:07". */
export const clockText = (seconds: number) => clockParts(seconds).join(':').replace(/^00:/, '')
