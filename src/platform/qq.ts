import { qqModule, type SharedPage } from './vendors'

/** Hands a page of the web to a chat in QQ. Fails when nothing was shared. */
export const shareToQq = (page: SharedPage) => qqModule.share(page)
