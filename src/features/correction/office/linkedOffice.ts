import { vouched } from '@/core/pages'
import { askResult, endpointTable, rowsOf } from '@/core/server'

export interface LinkedOffice {
  name: string
  syoufk: string
}

/** The judicial office that takes the account's roll calls; nothing while it is not linked to one. */
export async function linkedOffice(): Promise<LinkedOffice | undefined> {
  const result = await askResult<{ data?: { name: string; SYOU_FK: string }[] } | null>(
    endpointTable.get_my_bind,
  )
  const [office] = rowsOf(result?.data)
  return office && { name: office.name, syoufk: office.SYOU_FK }
}

/** For the page of the roll call, which names the office at once. */
export const atOffice = ({ name, syoufk }: LinkedOffice) => vouched({ address: name, syoufk })
