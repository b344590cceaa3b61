import { ref } from 'vue'
import { whileLoading } from '@/core/notices'
import { onLoad, openPage, useGoOn, vouched } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import type { Menu } from './menu'

export function useVisitMenu(menu: Menu) {
  /** Not known until the server has told. */
  const hasUnit = ref<boolean>()

  async function findUnits() {
    hasUnit.value = (await linkedUnits()).length > 0
  }

  onLoad(() => {
    whileLoading(findUnits).catch((failure) => console.warn('The linked units are not known yet', failure))
  })

  const goOn = useGoOn()
  const { run: openPhone } = useAction(async () => {
    if (hasUnit.value === undefined) {
      try {
        await whileLoading(findUnits)
      } catch (failure) {
        return tellFailure(failure, menu.opening.failure)
      }
    }
    const { withUnit, withoutUnit } = menu.opening
    const [route, query] = hasUnit.value ? withUnit : withoutUnit
    await goOn(() => openPage(route, vouched(query)))
  })

  return { openPhone }
}
