import { endpointTable, type Failure, upload } from '@/core/server'

/** What the camera has taken, where the server has it, and the number that was read aloud for it. */
export interface Capture {
  photoAbsolutePath: string
  videoAbsolutePath: string
  num: string
}

interface Stored {
  rows?: { result?: { absolutePath?: string } }[]
}

/** Where the server has the file. Its reply is read by that alone. */
async function store(filePath: string, kind: 'photo' | 'video', onProgress?: (percent: number) => void) {
  const url = `${endpointTable.upload_file}?type=file/checkroll/${kind}`
  const { result } = await upload<Stored | null>(url, { filePath, onProgress })
  const path = result?.rows?.[0]?.result?.absolutePath
  if (!path) throw { errMsg: 'nothing stored' } satisfies Failure
  return path
}

/** One after the other. Only the video is large enough for its progress to be told. */
export async function uploadCapture(
  photoPath: string,
  videoPath: string,
  onProgress: (percent: number) => void,
): Promise<Omit<Capture, 'num'>> {
  const photoAbsolutePath = await store(photoPath, 'photo')
  const videoAbsolutePath = await store(videoPath, 'video', onProgress)
  return { photoAbsolutePath, videoAbsolutePath }
}
