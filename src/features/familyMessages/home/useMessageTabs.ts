import { computed, ref, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, useAction, useRecord } from '@/core/use'
import {
  defaultUnit,
  knownUnit,
  messageKindOf,
  refreshDefaultUnit,
  tabPath,
  type UnitTerms,
  unpaidPage,
} from '../service'
import { passObstacles } from './obstacles'
import { everyTab, showPlans, showTab, type TabName, tabArrivals } from './tabs'

const noAnswer = '连接超时，请稍后重试'

/** The service's own tabs, which follow `tabPath`. The unit's terms say which of them lead somewhere. */
export function useMessageTabs() {
  const place = computed(() => tabPath.value.split('-').filter((part) => part && !Number.isNaN(Number(part))))
  const shown = computed(() => place.value[0] as TabName | undefined)
  const part = computed(() => (place.value[1] ? Number(place.value[1]) : undefined))

  /** Sent ones and, of those from inside, the ones whose reading has a price. */
  const unpaid = ref(0)
  const countUnpaid = latestOnly(
    (syoufk: string) => unpaidPage(syoufk),
    ({ count }) => {
      unpaid.value = count
    },
  )
  // Whatever changes an order reads the terms anew.
  watch(
    defaultUnit,
    (unit, before) => {
      if (unit?.data?.syoufk !== before?.data?.syoufk) unpaid.value = 0
      if (unit?.data && unit.tag.type === '3') countUnpaid(unit.data.syoufk).catch(tellFailure)
    },
    { immediate: true },
  )
  const unit = useRecord(refreshDefaultUnit, { otherwise: noAnswer })
  // What the server has said before stays in sight while it is asked again.
  if (defaultUnit.value) unit.state.value = 'ready'
  onShow(unit.load)
  // Another phone of the family may have bought a plan since the page was shown.
  watch(tabArrivals, () => shown.value === '3' && unit.load())

  const hidden = computed<readonly TabName[]>(() => {
    const terms = defaultUnit.value?.tag
    if (!terms) return ['3', '4']
    return terms.type === '3' ? ['3'] : ['4']
  })
  const tabs = computed(() =>
    everyTab
      .filter(({ name }) => !hidden.value.includes(name))
      .map((tab) => (tab.name === '4' ? { ...tab, badge: unpaid.value } : tab)),
  )

  function open(name: TabName, terms: UnitTerms) {
    const kind = messageKindOf(name)
    const enter = () => name !== shown.value && showTab(name)
    if (!kind) return enter()
    const lacksPlan = () => showPlans(kind, kind.orderWord)
    return passObstacles(terms, kind, { lacksPlan }, enter)
  }

  const { run: choose } = useAction(async (name: TabName) => {
    try {
      const { tag } = await whileLoading(knownUnit)
      if (!tag.isOpen) showToast('当前单位暂未开通该服务')
      else if (name === '4') showTab(unpaid.value ? '4-1' : '4-0')
      else if (name === '3' && tag.isFree) showToast('正在使用中，暂不需开通')
      else open(name, tag)
    } catch (failure) {
      tellFailure(failure, noAnswer)
    }
  })

  return { unit, tabs, shown, part, choose }
}
