import { showToast } from '@/core/notices'
import { useSending } from '@/ui'
import { type Bound, bindSending, type LinkWish, refusals } from './sentBind'

export interface LinkManner {
  /** Said of a refusal for which the server has no words. */
  otherwise?: string
  onLinked(bound: Bound): unknown
  /** The unit does not know the family. */
  onStranger(): unknown
}

/** Links the family to a unit, once. */
export const useLinkSending = ({ otherwise = '网络异常，请重新操作', onLinked, onStranger }: LinkManner) =>
  useSending<LinkWish, Bound>(bindSending, {
    what: '关联',
    otherwise,
    describe: ({ unit }) => `已关联${unit.syoufkname}`,
    isEnough: ({ syoufk }, _, wish) => syoufk === wish?.syoufk,
    onMade(bound) {
      showToast('成功', { icon: 'success', duration: 500 })
      return onLinked(bound)
    },
    onRefused(reason, { code }) {
      if (code === refusals.stranger) return onStranger()
      showToast(code === refusals.linkedAlready ? '开通失败，所选单位已开通' : reason)
    },
  })
