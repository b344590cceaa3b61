/** What a booking can be, in the order of the tabs. */
export const states = [
  { status: 'W', name: '待审批' },
  { status: 'Y', name: '已通过' },
  { status: 'N', name: '未通过' },
  { status: 'Q', name: '已取消' },
  { status: 'O', name: '已过期' },
] as const

export type Status = (typeof states)[number]['status']

export const isStatus = (text: string): text is Status => states.some(({ status }) => status === text)

/** Refused, cancelled or expired: its time can be asked for anew. */
export const isBookingOver = ({ status = '' }: { status?: string }) => ['N', 'Q', 'O'].includes(status)

export const stateName = (text: string) => states.find(({ status }) => status === text)?.name
