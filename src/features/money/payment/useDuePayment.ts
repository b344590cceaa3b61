import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'

/**
 * For the button of a page that shows what is due. That may have been paid since, also on another phone: `find` renews
 * what the page shows, and answers nothing when nothing is due any more.
 */
export function useDuePayment<Due, Choice extends unknown[] = []>(
  find: () => Promise<Due | undefined>,
  pay: (due: Due, ...choice: Choice) => unknown,
) {
  const goOn = useGoOn()
  const { run } = useAction(async (...choice: Choice) => {
    const answer = await whileLoading(find, { title: '查询中' }).then((due) => ({ due }), tellFailure)
    const due = answer?.due
    if (due) await goOn(() => pay(due, ...choice))
    else if (answer) showToast('已经付清，不用再付了')
  })
  return run
}
