import { askServer, endpointTable } from '@/core/server'

/** A text that the server keeps under a number; empty where it has none, and where it does not answer. */
export async function serviceTip(type: string) {
  const wish = { type, status: 'Y' }
  const reply = await askServer<{ data?: { content?: string }[] }>(
    endpointTable.getServiceTipsList,
    wish,
  ).catch((failure) => console.warn('A service tip did not arrive', failure))
  return reply?.result?.data?.[0]?.content ?? ''
}

/** A tip names its amount once. */
export const withPrice = (tip: string, price: string | number) => tip.replace('%price%', String(price))
