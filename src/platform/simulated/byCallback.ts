import type { Report } from '../vendors'
import { canFilm } from './settings'

type Method<Options> = (options: Options, report: Report) => Promise<unknown>

/** A module's method as phones carry it: it returns at once, and a refusal, which `run` throws, comes by the callback. */
export const byCallback =
  <Options>(run: Method<Options>): Method<Options> =>
  async (options, report) => {
    run(options, report).catch((refusal) => report(null, refusal))
  }

/** The same for a module that films, and refuses while the phone's settings keep it from that. */
export const whileAllowed = <Options>(run: Method<Options>) =>
  byCallback<Options>(async (options, report) => {
    if (!canFilm()) throw new Error('模拟手机：没有允许相机和麦克风')
    return run(options, report)
  })
