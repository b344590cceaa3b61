import { api, rowsOf } from '@/core/server'
import type { UploadPhoto } from './usePhotos'

/** `type` says what the photos are for. */
export const uploadFor =
  (type: string): UploadPhoto =>
  async ({ file }, onProgress) => {
    const { result } = await api.common.upload_file2({ filePath: file, formData: { type }, onProgress })
    return rowsOf(result.rows)[0]!.result.absolutePath
  }

/** For photos of identity documents and of what proves a relation. */
export const uploadDocument = uploadFor('app/aiPhone/familyVerify')
