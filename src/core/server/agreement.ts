import { olderTable } from './endpoints'
import { http2 } from './request'

/** An agreement or notice as HTML, or '' when the server has none. They are public: nobody is named to read one. */
export async function agreementText(protocolType: number | string): Promise<string> {
  const { result } = await http2<{ protocolContent?: string }[] | null>(olderTable.ProtocolApi, {
    protocolType,
  })
  return result?.[0]?.protocolContent ?? ''
}
