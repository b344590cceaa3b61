/*
 * Shows one sent application, which the list page left in `openedApplication`. Each time the page
 * is shown, the row is read from there and its proof photos are loaded by its id; the sections are
 * computed from the row alone, so they do not wait for the photos. Leaving the page clears the
 * stored row.
 */
import { computed, shallowRef } from 'vue'
import { format } from '@/core/format'
import { onShow, onUnload } from '@/core/pages'
import { api, rowsOf } from '@/core/server'
import { useRecord } from '@/core/use'
import { unitTypeOf } from '@/features/family/units'
import { openedApplication } from './openedApplication'
import type { SentApplication } from './sentApplications'
import { hiddenNumber } from './words'

type Fact = [label: string, value?: string]

/**
 * Facts passed through `filled` vanish when empty, while area, unit and identity number keep their
 * label even without a value. The address has no label, as it continues the area above it.
 */
function sectionsOf(row: SentApplication): { title: string; facts: Fact[] }[] {
  // A type without a known unit has no noun, which leaves the second title empty and that person's
  // label blank.
  const noun = unitTypeOf(row.syoutype)?.person
  const filled = (...facts: Fact[]) => facts.filter(([, value]) => value)
  return [
    {
      title: '家属身份信息',
      facts: [
        ...filled(
          ['真实姓名', row.name],
          ['身份证号', hiddenNumber(row.idcard)],
          ['手机号码', row.phone],
          ['亲属关系', row.relation],
        ),
        ['所在地区', row.area],
        ...filled(['', row.address]),
      ],
    },
    {
      title: noun ? `${noun}信息` : '',
      facts: [
        ['监管单位', row.syouname],
        ...filled([noun ?? '', row.perinfoname]),
        ['身份编号', hiddenNumber(row.perinfoidcard)],
      ],
    },
  ]
}

export function useApplicationDetail() {
  const row = shallowRef<SentApplication>()
  const proofs = useRecord(
    async (id: string) =>
      rowsOf((await api.familyphone.get_family_verify_detail(id)).result).map(({ photo }) => photo),
    { otherwise: '获取家属验证资料失败' },
  )

  onShow(() => {
    const opened = openedApplication.read()
    // Without a stored row, whatever is shown stays and nothing is requested.
    if (!opened) return undefined
    row.value = opened
    return proofs.load(opened.id)
  })
  onUnload(openedApplication.clear)

  const sentAt = computed(() => {
    const time = row.value?.cretime
    // Only a numeric time is formatted; a text is shown as it came.
    return time && typeof time === 'number' ? format(new Date(time), 'yyyy-MM-dd  hh:mm:ss') : time
  })
  return { row, proofs, sentAt, sections: computed(() => (row.value ? sectionsOf(row.value) : [])) }
}
