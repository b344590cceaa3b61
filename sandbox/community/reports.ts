/*
 * Takes in what the app tells about reading and sharing, and puts reported content up for a
 * decision. View and share notes are appended to two shared lists; a report stores nothing here,
 * but opens a decision whose second choice removes the comment.
 */
import { decision, timeText } from '../server/clock'
import { type Data, needs, type Operation, okByCode, operations } from '../server/operations'
import { state } from '../server/state'
import { comments, remove } from './comments'

interface Note {
  /** The family's id, or empty. */
  by: string
  time: string
  sent: Data
}

/** What was read, and what was shared, also by people who are not signed in. The oldest first. */
const reads = state<Note[]>('communityReads', () => [])
const shares = state<Note[]>('communityShares', () => [])

const noteIn =
  (notes: Note[]): Operation =>
  ({ visitor, data }) => {
    // With nobody signed in the note is kept all the same, with an empty by.
    notes.push({ by: visitor?.id ?? '', time: timeText(), sent: data })
    return okByCode('')
  }

export default operations({
  setViewCount: needs('msgId type', noteIn(reads)),
  shareRecord: needs('msgId type url', noteIn(shares)),
  cm_shareRecord: needs('url status', noteIn(shares)),

  saveJubaoContent: needs('target type= denounceTypeCode', ({ data, caller }) => {
    // Only comments are looked up. For any other target the title shows the bare target, and
    // deleting does nothing.
    const reported = comments.find(({ commentId }) => commentId === data.target)
    const what = reported ? `“${reported.content.slice(0, 20)}”` : data.target
    decision(`${caller.name || caller.phone}举报${what}，${data.denounceTypeCode}`, 3, {
      保留内容: () => {},
      删除内容: () => reported && remove(reported),
    })
    return okByCode('')
  }),
})
