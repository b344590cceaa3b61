import type { Ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { type Failure, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { useSending } from '@/ui'
import { openStatus, outcomeAt, type RelationOutcome, type UnitToLink } from '../outcome'
import { type Bound, bindSending, linkIsTold, untoldLink } from './sentBind'

const refusals = { linkedAlready: 202, stranger: 203 }

interface BindManner {
  /** Said when the unit's status cannot be had, and the server has no words for it. */
  otherwise: string
  onSubmit?(): void
  /** Makes a step or a page of it. */
  onOutcome(outcome: RelationOutcome): unknown
}

/** Links the family to a unit, once, and finds out where that leads. */
export function useBind(unit: Ref<UnitToLink>, { otherwise, onSubmit, onOutcome }: BindManner) {
  const goOn = useGoOn()

  /** Answers whether the unit has told. */
  async function askUnit(question: () => Promise<RelationOutcome>) {
    const outcome = await whileLoading(question).catch((failure) => tellFailure(failure, otherwise))
    if (outcome) await goOn(() => onOutcome(outcome))
    return Boolean(outcome)
  }

  async function tellBound({ unit: { syoufk, selecttype }, remark }: Bound) {
    const isTold = await askUnit(async () =>
      remark
        ? { is: 'remark', notice: { ...remark, syoufkID: selecttype, addFamily: false } }
        : { is: 'result', outcome: await outcomeAt(syoufk) },
    )
    if (isTold) linkIsTold()
  }

  function tellRefused(reason: string, { code }: Failure) {
    if (code !== refusals.stranger)
      return showToast(code === refusals.linkedAlready ? '开通失败，所选单位已开通' : reason)
    return askUnit(async () => {
      const { isupload } = await openStatus(unit.value.syoufk)
      return { is: isupload === 'Y' ? 'proofWanted' : 'noDocuments' }
    })
  }

  const { submit, findOut, busy, isUnclear } = useSending<UnitToLink, Bound>(bindSending, {
    what: '关联',
    otherwise: '网络异常，请重新操作',
    describe: ({ unit }) => `已关联${unit.syoufkname}`,
    onMade(bound) {
      showToast('成功', { icon: 'success', duration: 500 })
      return tellBound(bound)
    },
    onRefused: tellRefused,
  })

  const { run: next } = useAction(() => {
    if (!unit.value.syoufk || !unit.value.syoufkname) return showToast('请选择单位')
    onSubmit?.()
    const bound = untoldLink(unit.value)
    return bound ? tellBound(bound) : submit({ ...unit.value })
  })

  return { next, findOut, busy, isUnclear }
}
