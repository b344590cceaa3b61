import type { MessageDraft } from '@/core/store'
import type { MessageKind, MessageWish } from '../service'
import { bodies } from './bodies'

/** What is sent of a form that is filled in. */
export const wishOf = (
  kind: MessageKind,
  { syoufk = '', gCode = '', gName = '', tamselid, sId = '', sName = '', ...rest }: MessageDraft,
): MessageWish => ({
  messageMode: kind.messageMode,
  syoufk,
  perinfoCode: gCode,
  perinfoName: gName,
  jqId: tamselid,
  contactId: sId,
  theSenderName: sName,
  ...bodies[kind.name].of(rest),
})
