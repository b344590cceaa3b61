import { openPage, vouched } from '@/core/pages'

export const openVerified = () => openPage('pages/user/identification/realname_suc')

export const openRefused = (resnews: string, type?: 'modface') =>
  openPage('pages/user/identification/realname_err', vouched({ resnews, type }))
