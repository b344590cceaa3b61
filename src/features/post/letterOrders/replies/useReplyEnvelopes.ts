/*
 * Lists the family's reply envelopes under two tabs, used and unused. Both lists load whenever the
 * page is shown or pulled down, and `list` is the record of the chosen tab. The page's query picks
 * the first tab and the title.
 */
import { computed, ref } from 'vue'
import { onLoad, onPullDownRefresh, onShow } from '@/core/pages'
import { agreementText, askResult, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { endpoints } from '../endpoints'

/** Paid envelopes in which an answer comes back: one on its way, or those of an order that wait for it. */
interface ReplyEnvelope {
  orderId?: string
  orderStatus?: string
  updateTime?: string
  /** Where it is delivered. */
  notes?: string
  /** Tracking numbers, parted by commas. */
  expressNo?: string
  expressName?: string
}

/**
 * Splitting an empty text would give one empty number, hence the check.
 */
export const numbersIn = ({ expressNo }: ReplyEnvelope) => (expressNo ? expressNo.split(',') : [])

/**
 * Returns a function, so the family's id is read at each request and not once at setup.
 */
const find = (endpoint: string) => async () =>
  rowsOf(await askResult<ReplyEnvelope[]>(endpoint, { familyUser: store.familyinfo.id }))

const usualTip = '凡购买商城4.2元可查回信邮资信封，回信物流产生后即可此处查询'

export function useReplyEnvelopes() {
  const bar = ref('回信查询')
  const tip = ref('')
  const tab = ref<'N' | 'Y'>('N')
  onLoad(({ status, type }) => {
    if (status === 'Y') tab.value = 'Y'
    if (type === '3') bar.value = '拉新优惠券'
    agreementText(501).then(
      (text) => {
        // An empty text gives way to the usual tip; after a failure the tip stays empty and only
        // the console hears of it.
        tip.value = text || usualTip
      },
      (failure) => console.warn('The tip about reply envelopes did not arrive', failure),
    )
  })

  const otherwise = '请求失败，请重试'
  const used = useRecord(find(endpoints.usedReplyEnvelopes), { otherwise })
  const unused = useRecord(find(endpoints.unusedReplyEnvelopes), { otherwise })
  // Both are loaded whichever tab is open, since each title shows its own count.
  const load = () => Promise.all([used.load(), unused.load()])
  onShow(load)
  onPullDownRefresh(load)

  // Until a record has arrived the title is the bare name, so no false 0 is shown.
  const title = (name: string, { record }: typeof used) =>
    record.value ? `${name}（${record.value.length}）` : name
  const tabs = computed(() => [
    { name: 'N', title: title('已使用', used) } as const,
    { name: 'Y', title: title('未使用', unused) } as const,
  ])
  const list = computed(() => (tab.value === 'N' ? used : unused))

  return { bar, tip, tabs, tab, list }
}
