/*
 * Opens the page with the replies to a comment, or shows the message of an account whose state
 * does not allow it.
 */
import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import { store } from '@/core/store'
import { findCommunityAccount } from '@/features/account'
import type { Comment } from './comments'

/** The replies are for those who take part. */
export async function openThread({ commentId }: Comment) {
  // The state is read again below, after the search for the account.
  if (!store.userinfo.accState && !(await findCommunityAccount('查看回复'))) return
  const { accState, accMessage } = store.userinfo
  if (accState === 1) return openPage('pages/information/informationReply', { id: commentId })
  if (accMessage) showToast(accMessage)
}
