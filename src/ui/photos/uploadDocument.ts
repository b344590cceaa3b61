import { api } from '@/core/server'
import type { UploadPhoto } from './usePhotos'

/** For photos of identity documents and of what proves a relation. */
export const uploadDocument: UploadPhoto = async ({ file }, onProgress) => {
  const formData = { type: 'app/aiPhone/familyVerify' }
  const { result } = await api.common.upload_file2({ filePath: file, formData, onProgress })
  return result.rows[0]!.result.absolutePath
}
