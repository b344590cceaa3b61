import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onPullDownRefresh, onReachBottom, onShow, openPage, useInSight } from '@/core/pages'
import { api, type FamilyVerifyRow } from '@/core/server'
import { store } from '@/core/store'
import { usePagedList } from '@/core/use'
import { openedApplication } from './openedApplication'

const pageSize = 10

export function useApplicationList() {
  let syoufkID = 'JIANYU'
  const hasLoaded = ref(false)
  const isInSight = useInSight()

  const list = usePagedList<FamilyVerifyRow>(async (pageNo) => {
    const creuser = store.familyinfo.id ?? ''
    const { result } = await api.familyphone.get_family_verify_list({
      creuser,
      syoutype: syoufkID,
      params: { pageNo, pageSize },
    })
    if (result.count === 0 && isInSight()) showToast('暂无数据')
    return { rows: result.data, pageCount: result.data.length < pageSize ? pageNo : pageNo + 1 }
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

  function open(row: FamilyVerifyRow) {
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
