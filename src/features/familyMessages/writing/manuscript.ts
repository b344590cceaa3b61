import type { Ref } from 'vue'
import type { MessageDraft } from '@/core/store'
import type { DefaultUnit, FamilyMessage } from '../service'

/** Who has written a letter; at another unit the same number is somebody else. */
export type Writer = Partial<Pick<FamilyMessage, 'syoufk' | 'perinfoCode'>>

/** What is being written, wherever it is kept until it is on the server. */
export interface Manuscript {
  form: Readonly<Ref<MessageDraft>>
  /** Fills the form, and answers the unit to which the message goes. */
  open(): Promise<DefaultUnit>
  /** The message is on the server, where `save` brings what people have changed; it is never sent again. */
  stored?: { messageId: string; save(): Promise<unknown> }
  /** Of a reply: it names the inmate by his number alone, and the unit is not asked about him again. */
  answers?: Writer
  /** Asked when people go back; `problem` is what keeps it from being sent. */
  mayLeave?(problem?: string): boolean | Promise<boolean>
}
