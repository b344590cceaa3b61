import type { Component } from 'vue'
import IconWarden from '~icons/ph/shield-star-fill'
import IconRollCall from '~icons/ph/user-focus-fill'

export type CallKind = 'videoPhone' | 'warden' | 'rollCall'

interface Caller {
  /** Without it the call says who it is. */
  name?: string
  text: string
  icon?: Component
}

export const callers: Record<CallKind, Caller> = {
  videoPhone: { text: '邀请你进行视频通话...' },
  warden: { name: '监区长', text: '邀请您进行视频通话', icon: IconWarden },
  rollCall: { name: '开始点名', text: '请做好点名准备', icon: IconRollCall },
}
