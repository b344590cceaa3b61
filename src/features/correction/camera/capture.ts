/** What the camera has taken, where the server has it, and the number that was read aloud for it. */
export interface Capture {
  photoAbsolutePath: string
  videoAbsolutePath: string
  num: string
}
