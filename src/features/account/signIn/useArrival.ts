import { ref } from 'vue'
import { goBack, onLoad, onUnload, openPage, relaunch } from '@/core/pages'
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
  let isOpen = true
  onLoad((query) => {
    type.value = query.type ?? ''
  })
  onUnload(() => {
    isOpen = false
  })

  /** Whoever has closed the page while it was still sending stays where he went. */
  async function leave() {
    if (!isOpen) return
    if (type.value === 'back') await goBack(pages)
    else await relaunch('pages/index/home', { noloadExecution: 'yes', pop })
  }

  async function arrive({ isFrozen, message, hasNoPassword }: Entered) {
    if (isFrozen) await ask({ msg: message, successLabel: '确定' })
    if (asksFirstPassword && hasNoPassword && isOpen)
      await openPage('pages/login/initPwd', { type: type.value })
    else await leave()
  }

  return { type, arrive, leave }
}
