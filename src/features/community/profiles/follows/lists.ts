/** What differs between those whom somebody follows and those who follow them. */
export const lists = {
  followings: {
    option: '1',
    pageSize: 12,
    own: '关注',
    other: 'TA的关注',
    words: { followed: '关注成功!', left: '已经取消关注!', failed: '连接超过，请稍后重试' },
  },
  fans: {
    option: '2',
    pageSize: 15,
    own: '粉丝',
    other: 'TA的粉丝',
    words: { followed: '关注成功', left: '已经取消关注', failed: '连接超时，请稍后重试' },
  },
} as const

export type ListName = keyof typeof lists
