/*
 * Drives the page on which people ask for their account to be deleted. On opening, `state` is
 * taken from a vouched query or else asked from the server, while the agreement text loads on its
 * own. A tap runs the server's check first, and `answer` chooses by its code: show the message,
 * offer the way to an obstacle, or ask for confirmation and then `apply`.
 */
import { ref } from 'vue'
import { showToast, whileLoading, whileSending } from '@/core/notices'
import { onLoad, onVouched, openPage, type Route, useGoOn } from '@/core/pages'
import { agreementText, api, isRefusal, type Reply, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { missing } from '@/features/account'
import { ask } from '@/ui'
import { isLogOffWaiting } from './isLogOffWaiting'

const noticeNumber = 39
/**
 * With this code the check's own message is shown and nothing else happens.
 */
const toldInMessage = 1001

/** What stands in the way of a log-off, by the code of the server's check, and where it can be cleared. */
const obstacles: Record<number, { msg: string; successLabel: string; page: Route }> = {
  1002: {
    msg: '您的账户存在账户余额，需提现成功后才能申请注销',
    successLabel: '前往提现',
    page: 'pages/cashOut/main',
  },
  1003: {
    msg: '您的账户余额正在提现中，无法申请注销，如有疑问，请联系客服',
    successLabel: '联系客服',
    page: 'pages/robot/robotserver',
  },
  1004: {
    msg: '您的账户存在待审批的“视讯电话预约”需取消预约后才能申请注销',
    successLabel: '前往取消',
    page: 'pages/meetingPackage/video_meeting/video_record',
  },
  1005: {
    msg: '您的账户存在审核通过的“视讯电话预约”现预约时间未结束，无法申请注销，如有疑问，请联系客服',
    successLabel: '联系客服',
    page: 'pages/robot/robotserver',
  },
}

const confirmation = {
  title: '提示',
  msg: '您确认提交申请注销Tamsel账户吗？审核通过后，将删除所有数据，永久注销',
  successLabel: '确定',
}

/** Answers whether it is under review now, which may be so although no answer or a refusal has come. */
const apply = () =>
  api.logoff.confirm().then(
    ({ result }) => Boolean(result),
    async (failure) => {
      // The request may have arrived although its answer was lost, so the status is asked before
      // the failure counts. If that question fails as well, it is taken as not waiting and the
      // first failure is thrown on.
      if (!(await isLogOffWaiting().catch(() => false))) throw failure
      return true
    },
  )

export function useLogOff() {
  const goOn = useGoOn()
  /** 1: under review. */
  const state = ref(0)
  const content = ref('')

  async function lookUp() {
    if (await isLogOffWaiting()) state.value = 1
  }
  onVouched(
    (query) => {
      state.value = query.state === '1' ? 1 : 0
    },
    // A link may say anything.
    () => void lookUp().catch(missing('The state of the log-off')),
  )
  onLoad(async () => {
    try {
      content.value = await agreementText(noticeNumber)
    } catch (failure) {
      tellFailure(failure, '网络连接错误')
    }
  })

  async function answer({ code, message }: Reply) {
    if (code === toldInMessage) return showToast(message)
    const obstacle = obstacles[code]
    if (obstacle) {
      // With code 1002, for example, the dialog speaks of the remaining balance, and agreeing
      // opens the withdrawal page.
      if (await ask({ title: '', ...obstacle })) await openPage(obstacle.page)
    } else if (await ask(confirmation)) {
      try {
        if (await whileSending(apply, { title: '' })) state.value = 1
      } catch (failure) {
        // A refusal is definite. Without an answer the request may still have gone through, so the
        // text asks people to look again later.
        const otherwise = isRefusal(failure) ? '申请注销失败' : '网络连接失败，请稍后查看是否已申请注销'
        tellFailure(failure, otherwise)
      }
    }
  }

  const { run: clickLogoffButtom } = useAction(async () => {
    const check = await whileLoading(() => api.logoff.check_status(), { title: '' }).catch((failure) =>
      tellFailure(failure, '查询注销状态失败'),
    )
    // A failed check has been told of above and ends the tap here.
    if (check) await goOn(() => answer(check))
  })

  return { state, content, clickLogoffButtom }
}
