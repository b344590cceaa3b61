/*
 * Maps the key a page is told, a number written as a string, to the route for that sort of
 * message, and asks for the permissions the route needs before it is opened.
 */
import type { Query, Route } from '@/core/pages'
import { askPermission, showSettings } from '@/platform/permissions'
import { ask } from '@/ui'
import { messageKinds } from '../service'

interface WayToWrite {
  route: Route
  query?: Query
  needs?: Parameters<typeof askPermission>[0][]
}

/** By what the page is told will be written. */
export const waysToWrite: Record<string, WayToWrite> = {
  1: { route: messageKinds.letter.composer },
  2: {
    route: 'pages/familyMessage/remarks/record',
    query: { syoufkID: 'JIANYU' },
    needs: ['camera', 'microphone'],
  },
  4: { route: 'pages/familyMessage/remarks/components/voice/sendVoice', needs: ['microphone'] },
  5: { route: messageKinds.image.composer },
}

/** Asks for what the phone has to allow first. */
export async function areAllowed(needs: WayToWrite['needs'] = []) {
  for (const permission of needs) {
    if (await askPermission(permission)) continue
    if (await ask({ msg: '录音拍照功能已关闭', successLabel: '设置' })) await showSettings()
    // Even after a visit to the settings the answer is false, so people have to begin again.
    return false
  }
  return true
}
