import { device } from '@/platform/device'

/** When the phone can remind people, by the codes that the server knows. */
export const reminders = [
  { code: '0', minutes: 5, text: '5分钟前' },
  { code: '1', minutes: 10, text: '10分钟前' },
  { code: '3', minutes: 15, text: '15分钟前' },
  { code: '5', minutes: 30, text: '30分钟前' },
  { code: '7', minutes: 60, text: '1小时前' },
  { code: '14', minutes: 120, text: '2小时前' },
] as const

/** What a new record begins with. */
export const usualReminders: string[] = ['0', '3']

/** So many reminders an event can have on this phone. */
export const mostReminders = () => (device.platform === 'ios' ? 2 : 3)

const chosen = (codes: readonly string[]) => reminders.filter(({ code }) => codes.includes(code))

/** "5分钟前 15分钟前"; empty without a reminder. */
export const reminderText = (codes: readonly string[]) =>
  chosen(codes)
    .map(({ text }) => text)
    .join(' ')

export const reminderMinutes = (codes: readonly string[]) => chosen(codes).map(({ minutes }) => minutes)

const digits = (text: string) => text.replace(/\D/g, '')

/** The server is sent codes, and answers with texts like "5分钟前", of which only the digits are certain. */
export const reminderCodes = (texts: readonly string[] | null | undefined): string[] => {
  const known = (texts ?? []).map(digits)
  return reminders.filter(({ text }) => known.includes(digits(text))).map(({ code }) => code)
}
