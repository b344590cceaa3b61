import { onLoad } from '@/core/pages'
import { store } from '@/core/store'
import { askPage } from '@/core/use'
import { settings } from '@/settings'
import { shareAndTell } from '@/ui'
import { endpoints } from '../endpoints'

/** The mini program's page that takes an invitation. */
export const invitationPath = 'pages/invitation/index'
const released = 0

/** Sends the mini program's card to a WeChat chat. Without the server's words and picture it has plain ones. */
export function useInvitationCard() {
  let look: { cover?: string; shareDesc?: string } = {}
  onLoad(async () => {
    const page = await askPage<typeof look>(endpoints.invitationSet, {}).catch((failure) =>
      console.warn('The look of the invitation did not arrive', failure),
    )
    look = page?.rows[0] ?? {}
  })

  return () =>
    shareAndTell({
      scene: 'WXSceneSession',
      type: 5,
      title: look.shareDesc || '邀请有礼',
      imageUrl: look.cover || settings.shareLogo,
      miniProgram: {
        id: settings.miniProgram,
        type: released,
        path: `${invitationPath}?id=${store.familyinfo.id}`,
        webUrl: settings.shareWebUrl,
      },
    })
}
