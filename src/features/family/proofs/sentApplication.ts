import { isSince, sendOnce } from '@/core/sending'
import { api, type FamilyVerifyRecord, type Opened, rowsOf } from '@/core/server'
import type { SentApplication } from '@/features/family/applications'
import { remarkIn } from '@/features/family/linking'

export interface Application {
  record: FamilyVerifyRecord
  /** The unit's type. */
  syoufkID: string
  /** The ids of those that were sent a moment ago, and must not be taken for this one. */
  earlier?: string[]
}

export interface Applied extends Application {
  /** Only a reply brings it. */
  remark?: Opened
}

/** The same applicant, for the same person at the same unit. */
export const isSameCase = (one: FamilyVerifyRecord, other: FamilyVerifyRecord | SentApplication) =>
  (['syoufk', 'perinfoidcard', 'idcard'] as const).every(
    (field) => one[field].toUpperCase() === other[field]?.toUpperCase(),
  )

const pageSize = 50

/** All applications of the family to units of that type. */
export async function listed({ record: { creuser }, syoufkID: syoutype }: Application) {
  const rows: SentApplication[] = []
  for (let pageNo = 1; ; pageNo++) {
    const { result } = await api.familyphone.get_family_verify_list({
      creuser,
      syoutype,
      params: { pageNo, pageSize },
    })
    const page = rowsOf(result?.data)
    rows.push(...page)
    if (!page.length || rows.length >= (result?.count ?? 0)) return rows
  }
}

/** One application of a family at a time is on its way, whichever form has sent it. */
export const applicationSending = sendOnce<Application, Applied>({
  name: 'sentApplication',
  async send({ record, syoufkID }) {
    return { record, syoufkID, remark: remarkIn(await api.common.set_family_info(record), syoufkID) }
  },
  async find(sent) {
    const { record, syoufkID, earlier } = sent
    const isThere = (await listed(sent)).some(
      (row) => isSameCase(record, row) && isSince(sent, row.cretime) && !earlier?.includes(row.id),
    )
    return isThere ? [{ record, syoufkID }] : []
  },
})
