import { askResult, endpointTable } from '@/core/server'
import { uploadName } from '@/ui'

/** Sends a picture, a data URL, and answers its address. */
export async function uploadPicture(base64File: string, use: 'cover' | 'poster') {
  const sent = { base64File, type: `tamsel-calendar/${use}`, fileName: uploadName() }
  return (await askResult<{ absolutePath: string }>(endpointTable.uploadCoverFile, sent)).absolutePath
}
