/** The accounts that a top-up can fill: the number of each one's tip, its line in an order, and what it pays for. */
export const credits = [
  { field: 'videoPrice', tip: '9', line: '视讯电话账户入账金额：', services: ['视频通话'] },
  { field: 'voicePrice', tip: '10', line: '语音电话账户入账金额：', services: ['语音通话'] },
  { field: 'letterPrice', tip: '11', line: '信件账户入账金额：', services: ['Sorvenda', 'Posvi'] },
] as const

export type CreditField = (typeof credits)[number]['field']
export type Credited = Partial<Record<CreditField, number | string>>

export const creditsOf = (amounts: Credited) => credits.filter(({ field }) => Number(amounts[field]) > 0)
