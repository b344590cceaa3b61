import { askResult, endpointTable, rowsOf } from '@/core/server'

interface TrackingStep {
  time?: string
  texts: string[]
}

const time = /^\d{4}\D\d{1,2}\D\d{1,2}/

/** Carriers name the parts of an event differently: it shows all texts that it has. */
function stepOf(event: object): TrackingStep {
  const texts = Object.values(event).filter((value): value is string => typeof value === 'string' && !!value)
  const when = texts.find((text) => time.test(text))
  return { time: when, texts: texts.filter((text) => text !== when) }
}

/** The newest first. */
export async function readTracking(number: string): Promise<TrackingStep[]> {
  if (!number) return []
  const address = `${endpointTable.logisInfo}/${encodeURIComponent(number)}`
  const result = await askResult<{ responseItems?: object[] } | null>(address)
  return rowsOf(result?.responseItems).map(stepOf).reverse()
}
