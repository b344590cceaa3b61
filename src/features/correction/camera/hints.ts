/*
 * Chooses the text for the sequence's phase; while aiming, more than one face in view takes
 * precedence over having read too quietly.
 */
import type { Sequence } from './sequence'

/** What people have to do now. */
export function hintOf({ phase, faces, wasTooQuiet }: Sequence) {
  switch (phase) {
    case 'opening':
      return '正在打开相机，请稍候'
    case 'aiming':
      if (faces > 1) return '画面里只能有您一个人'
      return wasTooQuiet ? '刚才声音太小，请准备再读一次' : '请把脸放进圆圈里，保持不动'
    case 'prompting':
    case 'starting':
      return '听到提示音后，请大声读出数字'
    case 'recording':
      return '请大声读出上面的数字'
    case 'ending':
      return '正在保存录像，请稍候'
    case 'taken':
      return '录好了，请点右上角的“确定”'
    case 'broken':
      return '相机用不了，请重新开始点名'
  }
}
