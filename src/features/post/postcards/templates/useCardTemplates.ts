/*
 * Feeds the page where a template is chosen for the new card. Loading the classes drives the rest:
 * a new record of them refreshes the templates, so opening the page and pulling it down both just
 * load the classes. The choice stays local until `confirm` writes it to the card.
 */
import { ref, shallowRef, watch } from 'vue'
import { showToast } from '@/core/notices'
import { goBack, onLoad, onPullDownRefresh, onReachBottom } from '@/core/pages'
import { askRows, endpointTable } from '@/core/server'
import type { PostcardTemplate } from '@/core/store'
import { usePagedList, useRecord } from '@/core/use'
import { cardTemplates } from '../cardTemplates'
import { newCard, takeTemplate } from '../postcard'

interface TemplateClass {
  templateClassifyId: string
  templateClassifyName: string
}

const all: TemplateClass = { templateClassifyId: '', templateClassifyName: '全部' }
const wish = { condition: { isEnable: 'Y', templateName: '' }, page: { pageNo: 1, pageSize: 1000 } }

/** The templates by their class, one of which becomes that of the new card. */
export function useCardTemplates() {
  const classes = useRecord(
    async () => [all, ...(await askRows<TemplateClass>(endpointTable.getTemplateTypeList, wish))],
    { otherwise: '请求失败，请重试' },
  )
  const classId = ref(all.templateClassifyId)
  const templates = usePagedList((pageNo) => cardTemplates(pageNo, { templateClassifyId: classId.value }))

  onLoad(classes.load)
  watch(classes.record, templates.refresh)
  onPullDownRefresh(classes.load)
  // No further page is asked for before the classes are there.
  onReachBottom(() => classes.record.value && templates.more())

  function chooseClass(id: string) {
    // Choosing the current class again keeps the list as it is.
    if (id === classId.value) return
    classId.value = id
    void templates.restart()
  }

  /** Each visit begins without one. */
  const chosen = shallowRef<PostcardTemplate>()
  function confirm() {
    if (!chosen.value) return showToast('请选择模板')
    // `takeTemplate` changes nothing for the same `templateId`; another one empties both composed
    // sides.
    takeTemplate(newCard, chosen.value)
    return goBack()
  }

  return { classes, classId, chooseClass, templates, chosen, confirm }
}
