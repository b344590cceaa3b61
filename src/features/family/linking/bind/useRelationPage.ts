/*
 * Runs the page that links a family to a chosen unit and turns the outcome into navigation or a
 * flag. The unit is read afresh at each showing, `useBind` sends the link from it, and `onOutcome`
 * leads to the result, the remark or the proof form, or sets `isTurnedAway` where the unit takes
 * no documents.
 */
import { ref } from 'vue'
import { onShow, openPage, replacePage, switchToHome, useGoOn, vouched } from '@/core/pages'
import { pause } from '@/core/use'
import { chosenUnit } from '@/features/family/units'
import { noUnitYet, type RefundNotice, type RelationOutcome, type StepOutcome } from '../outcome'
import { storedUnit } from './unitChoice'
import { useBind } from './useBind'

/** Long enough to read "成功". */
const beforeResult = 800

/** The link to a unit, as a page whose outcomes are pages. The stored unit stays: the proof form takes it from there. */
export function useRelationPage() {
  const unit = ref(noUnitYet())
  const isTurnedAway = ref(false)
  const goOn = useGoOn()

  onShow(() => {
    // Without a stored unit the choice empties but keeps its type, so a unit cleared elsewhere
    // does not linger here.
    unit.value = storedUnit() ?? noUnitYet(unit.value.selecttype)
  })

  async function showResult(outcome: StepOutcome) {
    const query =
      outcome.type === 'family_news_open'
        ? { type: 'about_syou_suc', isopen: outcome.isopen }
        : { type: 'syou_no_open' }
    await pause(beforeResult)
    await goOn(() => openPage('pages/first_used/new_about_result', vouched(query)))
  }

  function showRemark({ refundRemark, isAppoint, syoufkID }: RefundNotice) {
    // Two routes suffice, because `remarkIn` yields a remark for these two types only.
    const route =
      syoufkID === 'JIANYU' ? 'pages/aiphone/relevance' : 'pages/drugPackage/drug_aiphone/relevance'
    return replacePage(route, vouched({ refundRemark, isAppoint }))
  }

  function onOutcome(outcome: RelationOutcome) {
    if (outcome.is === 'result') return showResult(outcome.outcome)
    if (outcome.is === 'remark') return showRemark(outcome.notice)
    if (outcome.is === 'proofWanted')
      return openPage('pages/first_used/new_about_family', {
        syoufkID: unit.value.selecttype,
        type: 'about_syou_suc',
      })
    isTurnedAway.value = true
    return undefined
  }

  function skip() {
    // Otherwise `storedUnit` would bring the skipped unit back on the next visit.
    chosenUnit.clear()
    return switchToHome()
  }

  return { unit, isTurnedAway, skip, ...useBind(unit, { otherwise: '加载失败，请重新选择单位', onOutcome }) }
}
