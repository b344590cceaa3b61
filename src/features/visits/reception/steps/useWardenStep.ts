/*
 * Lists the heads of the wards of the chosen unit and passes the one picked on to the time step
 * through the store.
 */
import { shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage, useSnapshot } from '@/core/pages'
import { endpointTable } from '@/core/server'
import { store, type Warden } from '@/core/store'
import { useRecord } from '@/core/use'
import { askReception } from '../talks'

export function useWardenStep() {
  const { syoufk } = useSnapshot(() => ({ syoufk: store.syoufkSelected }))
  const wardens = useRecord(async () => {
    const found = await askReception<{ result?: Warden[] }>(endpointTable.get_warden_info, { syoufk })
    return found?.result ?? []
  })
  onLoad(() => wardens.load())

  const chosen = shallowRef<Warden>()
  /** A second tap takes it back. */
  function choose(warden: Warden) {
    // Compares objects, not ids: after a reload the same person is a new object and counts as
    // another choice.
    chosen.value = warden === chosen.value ? undefined : warden
  }

  function next() {
    if (!chosen.value) return showToast('请选择监区长')
    // Writes back the unit whose wardens were listed, in case the store has changed since this
    // page began.
    store.syoufkSelected = syoufk
    store.wardenList = chosen.value
    return openPage('pages/reception/selTime')
  }

  return { wardens, chosen, choose, next }
}
