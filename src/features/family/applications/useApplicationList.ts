/*
 * Pages through the family's sent applications at one type of unit. The page's query may replace
 * the default type when it loads; showing the page and pulling it down both refresh the list, and
 * reaching the bottom asks for more only after a refresh has gone through.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onPullDownRefresh, onReachBottom, onShow, openPage, useInSight } from '@/core/pages'
import { usePagedList } from '@/core/use'
import { openedApplication } from './openedApplication'
import { type SentApplication, sentApplications } from './sentApplications'

const pageSize = 10

export function useApplicationList() {
  let syoufkID = 'JIANYU'
  const hasLoaded = ref(false)
  const isInSight = useInSight()

  const list = usePagedList<SentApplication>(async (pageNo) => {
    const rows = await sentApplications({ syoutype: syoufkID, params: { pageNo, pageSize } })
    if (!rows.length && pageNo === 1 && isInSight()) showToast('暂无数据')
    // A full page promises another: 10 rows on page 1 give a count of 2, 7 rows leave it at 1.
    // Exactly 10 applications therefore cost one more request, which comes back empty.
    return { rows, pageCount: rows.length < pageSize ? pageNo : pageNo + 1 }
  })

  async function refresh() {
    await list.refresh()
    hasLoaded.value = true
  }
  onLoad((query) => {
    syoufkID = query.syoufkID || syoufkID
  })
  onShow(refresh)
  onPullDownRefresh(refresh)
  onReachBottom(() => hasLoaded.value && list.more())

  function open(row: SentApplication) {
    openedApplication.write(row)
    return openPage('pages/addFamilies/detail')
  }

  /** The first application is most likely the family's own. */
  const add = () =>
    openPage('pages/addFamilies/addBaseInfo', {
      syoufkID,
      again_num: list.isData.value ? 'first' : undefined,
    })

  return { list, hasLoaded, open, add }
}
