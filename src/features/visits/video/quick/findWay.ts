import type { Query, Route } from '@/core/pages'
import { isRealNamed } from '@/features/account'
import { listState, sentApplications } from '@/features/family/applications'
import { firstSteps, linkedUnits, unitTypes } from '@/features/family/units'

export interface Way {
  before: string
  steps: readonly { button: string; route: Route; query?: Query }[]
}

const applicationsAt = (syoufkID: string) =>
  ({ route: 'pages/addFamilies/list', query: { syoufkID } }) as const

/** The list holds people in prisons alone, and no linked unit tells of which type it is. */
const elsewhere: Way = {
  before: '请选择亲人在哪里',
  steps: [
    { button: '戒毒所：预约视讯探视', route: unitTypes.JIEDUSUO.visitRules },
    { button: '看守所：预约视讯探视', route: unitTypes.KANSOUSUO.visitRules },
    { button: '监狱：登记家属身份', ...applicationsAt('JIANYU') },
  ],
}

/** What a family does next that has nobody in the list. */
export async function findWay(): Promise<Way> {
  if (!isRealNamed()) return { before: '请先完成实人认证', steps: [firstSteps.realName] }
  if ((await linkedUnits()).length) return elsewhere

  const sent = await sentApplications()
  const isIn = (state: string) => sent.find(({ result }) => result === state)
  const waiting = isIn('W')
  // Whom a unit has accepted can link it.
  const shown = waiting ?? (isIn('Y') ? undefined : sent[0])
  if (!shown) return { before: '请先关联亲人所在的单位', steps: [firstSteps.link] }
  return {
    before: waiting
      ? '您的身份登记正在审批，通过后就可以预约'
      : `您的身份登记${listState(shown.result) ?? '没有通过'}`,
    steps: [{ button: waiting ? '查看审批进度' : '查看审批结果', ...applicationsAt(shown.syoutype) }],
  }
}
