import { goBack, isTab, routeBelow } from '@/core/pages'

/** People go on with what the call has interrupted, a half-filled form perhaps; only from a tab they are led home. */
export function leaveCall(openHome: () => unknown) {
  const interrupted = routeBelow()
  return interrupted && !isTab(interrupted) ? goBack() : openHome()
}
