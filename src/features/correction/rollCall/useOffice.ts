import { ref } from 'vue'
import { events } from '@/core/events'
import { onLoad, onShow, onVouched, useInSight } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import type { FamilyInfo } from '@/core/store'
import { latestOnly } from '@/core/use'
import { facePicture } from '@/features/account'
import { linkedOffice } from '@/features/correction/office'

/** Who takes the roll call, and the office that wants it. */
export function useOffice() {
  const photo = ref<string>()
  const office = ref('')
  /** People sign in here, too, and may not have an office yet. */
  const isUnlinked = ref(false)

  async function askPhoto() {
    const reply = await askServer<FamilyInfo | null>(endpointTable.get_infoById).catch(() => undefined)
    if (reply) photo.value = facePicture(reply.result?.photo)
  }

  const askOffice = latestOnly(linkedOffice, (found) => {
    isUnlinked.value = !found
    if (found) office.value = found.name
  })

  onVouched(({ address = '' }) => {
    office.value = address
  })
  onLoad(() => void askPhoto())
  onShow(() => void askOffice().catch(tellFailure))
  const isInSight = useInSight()
  events.on('officeLinked', () => isInSight() && askOffice().catch(tellFailure))

  return { photo, askPhoto, office, isUnlinked }
}
