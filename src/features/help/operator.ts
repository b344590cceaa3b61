import { settings } from '@/settings'

const env: Record<string, string | undefined> = import.meta.env

/** How people reach the operator, and what authorities know the app by. Each can be set in the environment. */
export const operator = {
  hotline: env.VITE_HOTLINE || '020-87654320',
  /** The outside chat provider's page, and the operator's account there: 12 letters and digits. */
  chatPage: env.VITE_CHAT_PAGE || `${settings.server}files/chat`,
  chatToken: env.VITE_CHAT_TOKEN || 'TamselHelp26',
  filingNumber: env.VITE_FILING_NUMBER || '粤ICP备00000000号-1A',
  filingSite: env.VITE_FILING_SITE || 'https://beian.miit.gov.cn/',
}
