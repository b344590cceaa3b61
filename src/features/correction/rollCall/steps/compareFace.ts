import { whileLoading } from '@/core/notices'
import { endpointTable, http5, isVerdict, tellFailure, unrefused } from '@/core/server'
import { store } from '@/core/store'

const ask = (headPhotoUrl: string) =>
  http5(endpointTable.check_face, { headPhotoUrl }, { method: 'POST' }, store.familyinfo.id, true).then(
    unrefused,
  )

/** Compares the photo with the face that the server knows. Only its answer can say that they differ. */
export async function compareFace(photo: string) {
  try {
    await whileLoading(() => ask(photo), { title: '身份校验中...' })
    return 'matched'
  } catch (failure) {
    tellFailure(failure)
    return isVerdict(failure) ? 'mismatched' : 'unchecked'
  }
}
