import { askAccepted, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { asBase64 } from '@/platform/base64'
import { keptFile } from '@/platform/keptFiles'
import { uploadName } from '@/ui'
import { submitProfile } from '../people'

/** Uploads a kept file, and sends it for review as the family's new photo; answers the server's words about it. */
export async function submitPhoto(kept: string) {
  const family = store.familyinfo.id
  const picture = await keptFile(kept)
  if (!picture) throw new Error('The cropped photo is gone')
  const base64File = `data:image/jpeg;base64,${await asBase64(picture)}`
  const sent = { base64File, type: '1', fileName: uploadName() }
  const photo = await askAccepted<string>(endpointTable.uploadPhoto, sent)
  // An upload takes its time, and the next family must not get this face.
  if (family !== store.familyinfo.id) throw new Error('Somebody else is signed in by now')
  return submitProfile({ photo })
}
