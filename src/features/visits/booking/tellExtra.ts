import { announce } from '@/ui'

/** A booking that was taken for lost has been made beside the next one. */
export async function tellExtra(booking: string, show: () => unknown) {
  const msg = `之前没有成功的预约（${booking}）后来也提交成功了，多了一条预约。不需要的请取消。`
  if (await announce({ msg, cancelLabel: '我知道了', successLabel: '查看预约' })) await show()
}
