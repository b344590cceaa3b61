import { watch } from 'vue'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { keepRelations, keepVideoTelephone, missing } from './facts'

/** Once for each start and each sign-in. Not home's own work, since a sign-in builds home anew. */
export function prepareAccounts() {
  watch(
    () => store.familyinfo.id,
    (id) => {
      if (!id) return
      keepRelations().catch(missing('The relations'))
      if (device.platform === 'android') keepVideoTelephone().catch(missing('The service number'))
    },
    { immediate: true },
  )
}
