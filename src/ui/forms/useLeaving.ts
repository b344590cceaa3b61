import { goBack, onBackPress } from '@/core/pages'
import { ask } from '../dialog/dialogs'

/**
 * For a form that would lose what people have typed: it asks before back closes it, by the key and by the arrow. Any
 * other way out, a tab or a skip, is taken through `leave(way)`.
 */
export function useLeaving(
  wouldLose: () => boolean,
  msg = '退出后信息将不会保存，是否要退出',
  successLabel = '确定',
) {
  async function leave(way: () => unknown = goBack) {
    if (!wouldLose() || (await ask({ msg, successLabel }))) await way()
  }
  onBackPress(() => {
    const isHeld = wouldLose()
    if (isHeld) void leave()
    return isHeld
  })
  return leave
}
