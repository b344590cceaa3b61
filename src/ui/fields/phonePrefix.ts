/** Where a number is from; the server knows numbers of Hong Kong and Macau with their prefix only. */
export const phonePrefixes = [
  { name: '+86', subname: '中国大陆' },
  { name: '+852', subname: '中国香港' },
  { name: '+853', subname: '中国澳门' },
] as const
export type PhonePrefix = (typeof phonePrefixes)[number]['name']

/** For a prefix that has travelled as text. */
export const readPrefix = (text?: string) => phonePrefixes.find(({ name }) => name === text)?.name ?? '+86'

/** The number as the server knows it. Behind +852 or +853 people also type mainland numbers, which take no prefix. */
export const phoneToSend = (phone: string, prefix: PhonePrefix) =>
  prefix !== '+86' && phone.length === 8 ? prefix.slice(1) + phone : phone

/** The other way round: a number of the server's, as it would be typed. */
export function splitPhone(number: string): { typed: string; prefix: PhonePrefix } {
  const [, digits, typed] = /^(85[23])(\d{8,})$/.exec(number) ?? []
  return { typed: typed ?? number, prefix: readPrefix(`+${digits}`) }
}
