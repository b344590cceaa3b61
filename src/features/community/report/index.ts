import { openPage, vouched } from '@/core/pages'

/** Whose words somebody wants to report, and how the server knows them: by `id` and `type`. */
export interface Reported {
  id: string
  type: string
  content: string
  nickname: string
}

export const openReport = (reported: Reported) => openPage('pages/jubao/jubao', vouched({ ...reported }))
