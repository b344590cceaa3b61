import { ref } from 'vue'
import { goBack, onLoad, openPage, relaunchHome, useGoOn, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { ask } from '@/ui'
import type { Entered } from '../session'

interface Way {
  /** How many pages lie above the one that asked for the sign-in. */
  pages: number
  /** Tells home to leave its pop-ups as they are. */
  pop?: 'no'
  asksFirstPassword?: boolean
}

/** Where people go once they are signed in: back to the page that asked with `type` "back", or home. */
export function useArrival({ pages, pop, asksFirstPassword }: Way) {
  const type = ref('')
  const goOn = useGoOn()
  onLoad((query) => {
    type.value = query.type ?? ''
  })

  /** Another family must not go on in what this one has filled in. */
  const before = store.familyinfo.id
  const isStranger = () => Boolean(before) && before !== store.familyinfo.id
  const leave = () =>
    goOn(() => (type.value === 'back' && !isStranger() ? goBack(pages) : relaunchHome({ pop })))

  const arrive = ({ isFrozen, message, hasNoPassword }: Entered) =>
    goOn(async () => {
      if (isFrozen) await ask({ msg: message, successLabel: '确定' })
      if (asksFirstPassword && hasNoPassword)
        await goOn(() => openPage('pages/login/initPwd', vouched({ type: isStranger() ? '' : type.value })))
      else await leave()
    })

  return { type, arrive, leave }
}
