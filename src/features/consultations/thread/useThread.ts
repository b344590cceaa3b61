/*
 * Loads one consultation together with the pages of its replies, by the id from the page's query.
 * Both loaders read `id` when they run, so it has to be set before `load`. Pulling down refreshes
 * both; reaching the bottom asks for more replies only.
 */
import { computed, ref } from 'vue'
import { onLoad, onPullDownRefresh, onReachBottom } from '@/core/pages'
import { usePagedList, useRecord } from '@/core/use'
import { consultationById, isGoingOn } from '../consultations'
import { replyPage } from './replies'

/** One consultation with what was said below it. As a "preview" it is only there to be read. */
export function useThread() {
  const id = ref('')
  // Not a ref, so a change to it alone would not update `canFollowUp`; it is set before the load
  // that brings the record.
  let isPreview = false
  const failure = ' 获取信息失败'
  const consultation = useRecord(() => consultationById(id.value), { otherwise: failure })
  const replies = usePagedList((pageNo) => replyPage(id.value, pageNo), failure)

  const load = () => Promise.all([consultation.load(), replies.refresh()])
  const restart = () => Promise.all([consultation.load(), replies.restart()])
  onLoad((query) => {
    id.value = query.id ?? ''
    isPreview = query.type === 'preview'
    return load()
  })
  onPullDownRefresh(load)
  onReachBottom(replies.more)

  const isWriting = ref(false)
  const canFollowUp = computed(() => {
    const { value } = consultation.record
    return !isPreview && value !== undefined && isGoingOn(value)
  })

  return { id, consultation, replies, canFollowUp, isWriting, restart }
}
