import { whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { isVerdict, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { useSending } from '@/ui'
import { type Evidence, isVerified, type Purpose, prepare } from './prepare'
import { type Verification, verificationSending } from './sentVerification'

interface RunManner {
  purpose: Purpose
  /** Permit and face do not fit. */
  onMismatch(reason: string): unknown
  onRefused(reason: string): unknown
  /** `isNews` is false for an account that was real-named already. */
  onVerified(isNews: boolean): unknown
}

const isSame = (one: Evidence, other: Evidence) =>
  one.face === other.face && JSON.stringify(one) === JSON.stringify(other)

/** From a face photo to a verified account, in the same steps for every document and page. */
export function useRealNameRun({ purpose, onMismatch, onRefused, onVerified }: RunManner) {
  const goOn = useGoOn()
  const what = purpose === 'first' ? '实名认证' : '人像更换'
  /** After a sending that was lost the same one goes out again, so that the two are known for one. */
  let unanswered: { evidence: Evidence; verification: Verification } | undefined

  const sending = useSending<Verification, Verification>(verificationSending, {
    what,
    otherwise: '实名认证失败',
    check: '在“账号安全”里查看实人认证',
    describe: ({ resnum }) => (resnum === undefined ? '实名认证成功' : '人像照片已更换'),
    onMade() {
      unanswered = undefined
      return onVerified(true)
    },
    onRefused(reason, failure) {
      unanswered = undefined
      return failure.message || isVerdict(failure) ? onRefused(reason) : tellFailure(failure)
    },
    async onNotMade() {
      const isDone = purpose === 'first' && (await whileLoading(isVerified).catch(() => false))
      if (isDone) await goOn(() => onVerified(false))
    },
  })

  const { run: verify } = useAction(async (evidence: Evidence) => {
    if (unanswered && isSame(unanswered.evidence, evidence)) return sending.submit(unanswered.verification)

    const prepared = await whileLoading(() => prepare(purpose, evidence)).catch((failure) =>
      tellFailure(failure, '网络异常，请稍后重试'),
    )
    if (!prepared) return undefined
    return goOn(() => {
      if (prepared.is === 'mismatch') return onMismatch(prepared.reason)
      if (prepared.is === 'needless') return onVerified(false)
      unanswered = { evidence, verification: prepared.verification }
      return sending.submit(prepared.verification)
    })
  })

  return { what, verify, findOut: sending.findOut, busy: sending.busy, isUnclear: sending.isUnclear }
}
