/*
 * Builds the dialogs that home puts in its queue. The rank given to `dialog` decides the turn:
 * 'tap' goes before 'consent', and 'consent' before 'notice'. The entries are constants and can be
 * asked repeatedly, since the queue wraps each asking in a turn of its own.
 */
import { h } from 'vue'
import { AgreementText } from '@/ui'
import QuestionDialog, { type DialogWords } from './QuestionDialog.vue'
import RealNameText from './RealNameText.vue'
import type { Question } from './useQuestions'

export const dialog = (rank: Question['rank'], words: DialogWords): Question => ({
  rank,
  view: QuestionDialog,
  props: { words },
})

/** What home asks of its own accord, in its own words. */
export const questions = {
  overlays: dialog('consent', {
    title: '温馨提示',
    text: '为了提醒及方便您接听视讯电话，请开启悬浮窗权限',
    left: '取消',
    right: '去开启',
    locked: true,
  }),
  battery: dialog('consent', {
    title: '温馨提示',
    text: '为防止APP被系统强行停止，影响您的使用，建议设置电源优化权限为“允许”或“无限制”',
    left: '取消',
    right: '去开启',
    locked: true,
  }),
  restart: dialog('notice', {
    title: '提示',
    text: '尊敬的用户您好，更新版本后需要重启才能使用新功能',
    left: '取消',
    right: '立即重启',
  }),
  agreement: dialog('consent', {
    title: '协议确认',
    // A function, so that each call makes a new vnode: Vue does not allow one vnode to be mounted
    // twice.
    text: () => h(AgreementText, { service: '亲情电话', agreement: 'pages/xieyi/aiphone/aiphone' }),
    left: '不同意',
    right: '同意并继续',
    locked: true,
  }),
  realName: dialog('tap', { title: '提示', text: RealNameText, left: '取消', right: '开始认证' }),
}
