import { api, askResult, endpointTable, isVerdict, messageOf, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { isRealNamed } from '@/features/account'
import { compressImage } from '@/platform/photos'
import { type DocumentType, documents } from '../documents'
import type { HolderRecord } from '../holder'
import type { Verification } from './sentVerification'

/** What people bring for a verification. */
export interface Evidence {
  type: DocumentType
  holder: HolderRecord
  face: Blob
  /** The address of a permit's photo. */
  certificatePhoto?: string
}

export type Purpose = 'first' | 'faceChange'

type Preparation =
  | { is: 'ready'; verification: Verification }
  /** The server knows the account as real-named, and this phone has not heard of it. */
  | { is: 'needless' }
  | { is: 'mismatch'; reason: string }

const failsWith = (otherwise: string) => (failure: unknown) => {
  throw { message: messageOf(failure, otherwise) }
}

async function uploadFace(face: Blob) {
  const filePath = await compressImage(face, 50).catch(failsWith('压缩图片失败'))
  const formData = { type: 'app/realname/head' }
  const { result } = await api.common.upload_file1({ filePath, formData }).catch(failsWith('上传人像失败'))
  return rowsOf(result.rows)[0]!.result.absolutePath
}

/** Why permit and face do not fit; nothing when they do. A comparison without a verdict has found nothing. */
async function mismatchOf(imgUrlA: string | undefined, imgUrlB: string) {
  try {
    await askResult(endpointTable.facePhotoOto, { imgUrlA, imgUrlB })
    return undefined
  } catch (failure) {
    if (!isVerdict(failure)) throw failure
    return messageOf(failure, '人脸与证件照片不一致')
  }
}

/** An account may have an identity number and lack the check of its owner: there the server alone knows. */
export const isVerified = async () => isRealNamed() && (await api.realname.get_info()).result.num !== 0

/** Everything before the verification itself. It changes nothing, so it can be given up and repeated. */
export async function prepare(purpose: Purpose, evidence: Evidence): Promise<Preparation> {
  const { type, holder, face, certificatePhoto } = evidence
  const { permit, verifySource } = documents[type]
  const photo = await uploadFace(face)
  const reason = permit && (await mismatchOf(certificatePhoto, photo))
  if (reason) return { is: 'mismatch', reason }

  const { num, resnum } = (await api.realname.get_info()).result
  if (purpose === 'first' && num !== 0) return { is: 'needless' }
  const request = {
    name: holder.name,
    idcard: holder.idCard,
    ...(!permit && { phone: store.familyinfo.phone }),
    photo,
    verifySource,
  }
  return { is: 'ready', verification: purpose === 'first' ? { request } : { request, resnum } }
}
