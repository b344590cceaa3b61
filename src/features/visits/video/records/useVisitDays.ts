/*
 * Loads the visit days for the `companyName` in the page's query, and keeps the month and the
 * chosen day of a calendar, which `choose` changes on a tap.
 */
import { ref } from 'vue'
import { dateFormat, writeServerTime } from '@/core/format'
import { onLoad } from '@/core/pages'
import { askServer, endpointTable, type Failure, type Reply, rowsOf, serverMonth } from '@/core/server'
import { useRecord } from '@/core/use'
import type { GridDay } from '@/ui'

interface VisitDay {
  DATE: string | number
}

async function findDays(company_name: string) {
  const reply: Reply<VisitDay[]> & { msg?: string } = await askServer<VisitDay[]>(
    endpointTable.meetingQueryList,
    { company_name },
    { by: 'http1' },
  )
  if (reply.code !== 200) throw { status: 0, message: reply.msg } satisfies Failure
  // A numeric DATE is a server time and is written out first; a text goes straight to the
  // formatter.
  return rowsOf(reply.result).map(({ DATE }) =>
    dateFormat('YYYY-mm-dd', typeof DATE === 'number' ? writeServerTime(DATE) : DATE),
  )
}

export function useVisitDays() {
  const month = ref(serverMonth())
  const chosen = ref('')
  const visitDays = useRecord(findDays, { otherwise: '查询失败', waiting: {} })
  onLoad(({ companyName = '' }) => visitDays.load(companyName))

  /** A grey day leads to its month. */
  function choose({ date, isOutside }: GridDay) {
    // Tapping 2025-04-01 while March is shown sets the month to 2025-04 and leaves the chosen day
    // as it was.
    if (isOutside) month.value = date.slice(0, 7)
    else chosen.value = date
  }

  return { month, chosen, visitDays, choose }
}
