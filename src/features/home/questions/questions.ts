import { h } from 'vue'
import { AgreementText } from '@/ui'
import RealNameText from './RealNameText.vue'
import type { Question } from './useQuestions'

/** Everything that home asks in a dialog of its own. */
export const questions = {
  overlays: {
    title: '温馨提示',
    text: '为了提醒及方便您接听视讯电话，请开启悬浮窗权限',
    left: '取消',
    right: '去开启',
    locked: true,
  },
  battery: {
    title: '温馨提示',
    text: '为防止APP被系统强行停止，影响您的使用，建议设置电源优化权限为“允许”或“无限制”',
    left: '取消',
    right: '去开启',
    locked: true,
  },
  restart: {
    title: '提示',
    text: '尊敬的用户您好，更新版本后需要重启才能使用新功能',
    left: '取消',
    right: '立即重启',
  },
  agreement: {
    title: '协议确认',
    text: () => h(AgreementText, { service: '亲情电话', agreement: 'pages/xieyi/aiphone/aiphone' }),
    left: '不同意',
    right: '同意并继续',
    locked: true,
  },
  realName: { title: '提示', text: RealNameText, left: '取消', right: '开始认证' },
} satisfies Record<string, Question>
