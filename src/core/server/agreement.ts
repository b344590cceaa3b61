import { olderTable } from './endpoints'
import { phttp } from './request'

/** An agreement or notice as HTML, or '' when the server has none. They are public: nobody is named to read one. */
export async function agreementText(protocolType: number | string): Promise<string> {
  // A link may name it.
  const path = `${olderTable.ProtocolApi}?protocolType=${encodeURIComponent(protocolType)}`
  const { result } = await phttp<{ protocolContent?: string }[] | null>(path)
  return result?.[0]?.protocolContent ?? ''
}
