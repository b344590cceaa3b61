import type { SendOnce } from '@/core/sending'
import { tellExtra } from '@/features/visits/booking'
import { useSending } from '@/ui'
import { isRefused } from './meetingOnce'

interface MeetingManner<Wish, Made> {
  /** "远程会见" */
  kind: string
  /** Who is met, and when. */
  name(sent: Wish): string
  show(made: Made, sent: Wish): unknown
  onMade(): unknown
  onNotMade(): unknown
}

const news: Partial<Record<string, string>> = { 未通过: '预约未通过', 已会见: '已经结束' }

/** `useSending` for a meeting by video. Its unit may have refused it already when it is found: then people choose anew. */
export const useMeetingSending = <Wish extends object, Made extends { status?: string }>(
  sending: SendOnce<Wish, Made>,
  { kind, name, show, onMade, onNotMade }: MeetingManner<Wish, Made>,
) =>
  useSending(sending, {
    what: '预约',
    check: '查看预约记录或向单位核实',
    otherwise: '提交失败',
    describe: ({ status = '' }, sent) => `${name(sent)}的${kind}${news[status] ?? '已提交成功'}`,
    name,
    show,
    onMade: (made) => (isRefused(made) ? onNotMade() : onMade()),
    onNotMade,
    onExtra: (extra, sent) => tellExtra(name(sent), () => show(extra, sent)),
  })
