import type { Report } from './vendors'

/**
 * Calls a maker's method that reports, and hands its messages to `hear` for as long as they come. So this never ends,
 * but it fails when the method is refused, at once or later: phones tell that as the second value of a report, and
 * reject only where the module is missing.
 */
export const followReports = <Options>(
  method: (options: Options, report: Report) => Promise<unknown>,
  options: Options,
  hear: (message: unknown) => void,
) =>
  new Promise<never>((_, refuse) => {
    method(options, (message, refusal) => (refusal ? refuse(refusal) : hear(message))).catch(refuse)
  })
