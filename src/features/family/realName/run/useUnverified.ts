import { isRealNamed } from '@/features/account'
import { useLeaving } from '@/ui'
import type { useRealNameRun } from './useRealNameRun'

/** Asks before what people have given for a verification is lost; not once that is on its way, or done. */
export const useUnverified = (
  { busy, isUnclear }: Pick<ReturnType<typeof useRealNameRun>, 'busy' | 'isUnclear'>,
  given: () => unknown[],
) => useLeaving(() => !isRealNamed() && !busy.value && !isUnclear.value && given().some(Boolean))
