import type { MessageDraft } from '@/core/store'
import type { Problem } from '@/ui'
import type { MessageKind, MessageKindName, MessageWish } from '../service'
import { recipientProblem, senderProblem } from './people/useParties'

/** What a message of one kind holds, beside those between whom it goes. */
interface Body {
  of(form: MessageDraft): Partial<MessageWish>
  /** `limit` is the most characters of a letter. */
  problems(form: MessageDraft, limit: number): Problem[]
  /** What is missing is told before a missing recipient. */
  isFirst?: boolean
  /** Nobody leaves a message that is on the server already without it. */
  isVital?: boolean
  /** The unit is asked once more whether the recipient gets messages. */
  checksRecipient: boolean
  /** The family needs a message book, which its first message opens. */
  needsBook: boolean
}

export const bodies: Record<MessageKindName, Body> = {
  letter: {
    of: ({ content }) => ({ content }),
    problems: ({ content = '' }, limit) => [
      [!content.trim(), '请填写家书内容'],
      [content.length > limit, `您写的内容已超字数限制，限制字数为${limit}`],
    ],
    checksRecipient: true,
    needsBook: true,
  },
  image: {
    of: ({ photos }) => ({ photos }),
    problems: ({ photos }) => [[!photos?.length, '请至少上传一张照片']],
    isFirst: true,
    checksRecipient: false,
    needsBook: true,
  },
  video: {
    of: ({ video, duration }) => ({ video, duration }),
    problems: ({ video }) => [[!video, '请上传视频']],
    isVital: true,
    checksRecipient: true,
    needsBook: false,
  },
}

/** What keeps a message from being sent, in the order in which people are told. */
export function problemsOf({ name }: MessageKind, form: MessageDraft, limit: number) {
  const { isFirst, problems } = bodies[name]
  const people = [recipientProblem(form), senderProblem(form)]
  return isFirst ? [...problems(form, limit), ...people] : [...people, ...problems(form, limit)]
}
