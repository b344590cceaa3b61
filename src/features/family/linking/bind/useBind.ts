import type { Ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { openStatus, outcomeAt, type RelationOutcome, type UnitToLink } from '../outcome'
import { type Bound, linkIsTold, untoldLink } from './sentBind'
import { useLinkSending } from './useLinkSending'

interface BindManner {
  /** Said when the unit's status cannot be had, and the server has no words for it. */
  otherwise?: string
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

  const tellStranger = () =>
    askUnit(async () => {
      const { isupload } = await openStatus(unit.value.syoufk)
      return { is: isupload === 'Y' ? 'proofWanted' : 'noDocuments' }
    })

  const { submit, findOut, busy, isUnclear } = useLinkSending({
    onLinked: tellBound,
    onStranger: tellStranger,
  })

  const { run: next } = useAction(() => {
    if (!unit.value.syoufk || !unit.value.syoufkname) return showToast('请选择单位')
    onSubmit?.()
    const bound = untoldLink(unit.value)
    return bound ? tellBound(bound) : submit({ ...unit.value })
  })

  return { next, findOut, busy, isUnclear }
}
