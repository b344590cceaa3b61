import { watch } from 'vue'
import { useGoOn } from '@/core/pages'
import { askResult, type Endpoint, rowsOf, tellFailure } from '@/core/server'
import { pause } from '@/core/use'
import type { Questions } from '../questions/useQuestions'
import { alive, isHomeInSight, usePageLife } from '../start/alive'

/** What comes by itself leaves the family so long to look at home first. */
const firstLook = 2000

const inSight = () =>
  new Promise<void>((go) => {
    if (isHomeInSight()) go()
    else watch(isHomeInSight, () => go(), { once: true })
  })

/** What every reminder works with. Nothing that it waits for goes on once home, or its family, is gone. */
export function useHome(queue: Questions) {
  const life = usePageLife()
  const own = <Result>(work: Promise<Result>) => alive(life, work)

  /** Not before home is seen: some notices are handed out once, and must not be lost with a page that nobody saw. */
  const afterFirstLook = () => own(pause(firstLook).then(inSight))
  // Meanwhile the start asks about money, one thing after the other.
  void queue.expect('money', pause(firstLook))

  const find = <Result>(endpoint: Endpoint, wish?: object) => own(askResult<Result | null>(endpoint, wish))

  /** For the services that answer a list, of which only the first counts. */
  const findFirst = async <Row>(endpoint: Endpoint, wish?: object) =>
    rowsOf(await find<Row[]>(endpoint, wish))[0]

  return { ...queue, own, goOn: useGoOn(), afterFirstLook, find, findFirst }
}

export type Home = ReturnType<typeof useHome>

export const unnoticed = (failure: unknown) =>
  void console.warn('A reminder or an offer did not arrive', failure)

export function tellAtHome(failure: unknown) {
  if (isHomeInSight()) tellFailure(failure)
}
