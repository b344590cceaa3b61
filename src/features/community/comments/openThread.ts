import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import { store } from '@/core/store'
import type { Comment } from './comments'

/** The replies are for those who take part. */
export function openThread({ commentId }: Comment) {
  if (!store.familyinfo.id) return openPage('pages/login/login', { type: 'back' })
  const { accState, accMessage } = store.userinfo
  if (accState === 1) return openPage('pages/information/informationReply', { id: commentId })
  return showToast(accMessage || '社区账号尚未就绪，请稍后再试')
}
