/*
 * Lets people pick a template by type, look at the letter on it and go on to finish it. The type's
 * title lives in the store, and both the list of templates and the marked type are derived from
 * it. Types load first; their arrival starts the templates, and scrolling adds pages only after
 * that. A chosen template goes to the store, where the preview finds it.
 */
import { computed, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onReachBottom } from '@/core/pages'
import { askRows, endpointTable } from '@/core/server'
import { type LetterTemplate, store, type TemplateType } from '@/core/store'
import { useAction, usePagedList, useRecord } from '@/core/use'
import { finishWriting } from '../checkout'
import { writingOf } from '../draft/draft'
import { templatePage } from '../draft/priceLists'
import { openPreview } from '../preview/openPreview'

const all: TemplateType = { title: '全部' }

/** Stationery by its type, and the letter of the draft on it. */
export function useStationery() {
  const types = useRecord(
    async () => {
      const wish = { pageNo: 1, pageSize: 100, status: 1 }
      return [all, ...(await askRows<TemplateType>(endpointTable.getmailbox_modeltype, wish))]
    },
    { otherwise: '请求失败，请重试' },
  )
  // Until the types have arrived, and for a title that is not among them, this is the entry for
  // all.
  const typeCalled = (title?: string) => types.record.value?.find((one) => one.title === title) ?? all
  const type = computed(() => typeCalled(store.model_type.title).title)

  // The title for all is only for people; the request carries an empty typeName instead.
  const templates = usePagedList((pageNo) =>
    templatePage(pageNo, { typeName: type.value === all.title ? '' : type.value }),
  )
  watch(types.record, templates.refresh)
  onReachBottom(() => types.record.value && templates.more())

  onLoad(() => {
    store.orderWrite = 'text'
    void types.load()
  })

  function chooseType(title: string) {
    if (title === type.value) return
    // Must be set before the restart, since the page loader takes its typeName from the store
    // through type.
    store.model_type = typeCalled(title)
    void templates.restart()
  }

  /** Each visit begins without one: what was chosen before may have been for another letter. */
  const chosen = ref<LetterTemplate>()

  function choose(template: LetterTemplate) {
    chosen.value = template
    store.actmailmodel = template
  }

  const { run: next } = useAction(async () => {
    if (!chosen.value) return showToast('请选择模板')
    await finishWriting(writingOf())
  })

  return { types, type, chooseType, templates, chosen, choose, preview: openPreview, next }
}
