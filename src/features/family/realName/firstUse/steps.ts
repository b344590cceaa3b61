export type Step = 'name' | 'permit' | 'face' | 'refused' | 'relation' | 'proof' | 'accepted' | 'noDocuments'

/** What a step can end with. */
export type StepEnd = 'done' | 'verified' | 'refused' | 'proofWanted' | 'noDocuments' | 'result' | 'remark'

const accepted = { result: 'accepted', remark: 'accepted' } as const

/** Where a step's end leads. One that does not belong to the step, an answer that comes late perhaps, changes nothing. */
export function nextStep(step: Step, end: StepEnd, hasPermit: boolean): Step {
  const ways: Partial<Record<Step, Partial<Record<StepEnd, Step>>>> = {
    name: { done: hasPermit ? 'permit' : 'face', verified: 'relation' },
    permit: { done: 'face', verified: 'relation' },
    face: { verified: 'relation', refused: 'refused' },
    refused: { verified: 'relation' },
    relation: { ...accepted, proofWanted: 'proof', noDocuments: 'noDocuments' },
    proof: accepted,
  }
  return ways[step]?.[end] ?? step
}

export const stages = ['信息登记', '人脸采集', '关系认证']

export function stageOf(step: Step) {
  if (step === 'name' || step === 'permit') return 0
  return step === 'face' || step === 'refused' ? 1 : 2
}
