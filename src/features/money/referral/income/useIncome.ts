import { computed, ref } from 'vue'
import { numFilter } from '@/core/format'
import { onLoad } from '@/core/pages'
import { usePagedList, useRecord } from '@/core/use'
import {
  type Commission,
  commissionPage,
  incomeFigures,
  periods,
  rangeOf,
  type Totals,
  totalsOf,
} from './income'

const lastMonth = 3

/** One period's sums and orders. Last month is settled by now, so it tells that in place of counting. */
export function useIncome() {
  const period = ref(0)
  const totals = useRecord(totalsOf)
  const list = usePagedList((page) => commissionPage(rangeOf(period.value), page, 10))

  function choose(chosen: string) {
    period.value = periods[Number(chosen)] ? Number(chosen) : 0
    totals.clear()
    return Promise.all([totals.load(period.value), list.restart()])
  }
  onLoad(({ pageNo = '0' }) => choose(pageNo))

  const first = (label: string, count: number, settled: number) =>
    period.value === lastMonth ? { label: '结算收益', value: numFilter(settled) } : { label, value: count }

  const sumFigures = (sums: Totals) =>
    incomeFigures(
      first('订单笔数', sums.count, sums.settleCommissionAmount),
      sums.estimateCommissionAmount,
      sums.actuallyAmount,
    )

  function orderFigures(
    { settleStatus, deductStatus, commissionAmount, actuallyAmount }: Commission,
    index: number,
  ) {
    const settled = settleStatus === 'Y' && deductStatus !== 'Y' ? commissionAmount : 0
    return incomeFigures(first('序号', index + 1, settled), commissionAmount, actuallyAmount)
  }

  return { tab: computed(() => String(period.value)), choose, totals, list, sumFigures, orderFigures }
}
