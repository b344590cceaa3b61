import { watch } from 'vue'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { divideWallet, missing } from '@/features/account'
import { firstDrawing } from '@/platform/firstDrawing'
import { alive, usePageLife } from './alive'

/** A sign-in that builds home anew does so within this time. */
const arrival = 2000

/** New money may wait for its division among the family's accounts, so every home that is built asks for one. */
export function useWalletDivision() {
  const page = usePageLife()
  const divide = () => divideWallet().catch(missing('The division of the wallet'))
  if (store.familyinfo.id) void firstDrawing().then(divide)
  watch(
    () => store.familyinfo.id,
    (id) => id && alive(page, pause(arrival)).then(divide),
  )
}
