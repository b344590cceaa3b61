/*
 * Checks what the question form holds, turns it into what the server gets and tells `sendOnce` how
 * to send it. Lengths are checked on the text as typed; `questionToSend` then writes emoji as
 * references, which are longer. The converted texts also serve to find a sent question again in
 * the family's own list.
 */
import { utf16toEntities } from '@/core/format'
import { isSince, sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { type Problem, type Relation, relationToSend } from '@/ui'
import { contentProblem, longestContent, ownPage } from '../consultations'
import { forgetSent } from '../useDraft'

/** What the form holds. */
export interface QuestionEntries extends Relation {
  syoufk: string
  /** Of the inmate. */
  name: string
  title: string
  content: string
}

export const longestTitle = 30
const longestName = 20

const titleProblem = `咨询标题不能超过${longestTitle}字`

/** Told while people type. The fields take no more, but let an emoji pass as one letter, and it counts as two. */
export const fullTitle = ({ title }: QuestionEntries): Problem => [title.length >= longestTitle, titleProblem]
/**
 * Holds from 500 characters on, when the field is full; `questionProblems` refuses from 501.
 */
export const fullContent = ({ content }: QuestionEntries): Problem => [
  content.length >= longestContent,
  contentProblem,
]

/**
 * A missing text counts as blank, and so do spaces and line breaks alone.
 */
const isBlank = (text = '') => !text.trim()

/**
 * Too long comes before blank, and the order matters to whoever takes the first problem that
 * holds.
 */
export function questionProblems(entries: QuestionEntries): Problem[] {
  const { syoufk, name, title, content } = entries
  const relation = relationToSend(entries)
  return [
    [title.length > longestTitle, titleProblem],
    [name.length > longestName, `服刑人姓名不能超过${longestName}字`],
    [relation.length > longestName, `亲属关系不能超过${longestName}字`],
    [content.length > longestContent, contentProblem],
    [isBlank(store.userinfo.nickName), '昵称不能为空'],
    [isBlank(store.familyinfo.name), '真实姓名不能为空'],
    [isBlank(syoufk), '咨询单位不能为空'],
    [isBlank(name), '服刑人员姓名不能为空'],
    [isBlank(relation), '亲属关系不能为空'],
    [isBlank(title), '标题不能为空'],
    [isBlank(content), '咨询内容不能为空'],
  ]
}

export const questionToSend = (entries: QuestionEntries) => ({
  title: utf16toEntities(entries.title),
  content: utf16toEntities(entries.content),
  realName: store.familyinfo.name ?? '',
  name: entries.name,
  relation: relationToSend(entries),
  syoufk: entries.syoufk,
})

export const questionDraft = 'consultationDraft'

/** Each is known by the id of its consultation. */
export const questions = sendOnce<ReturnType<typeof questionToSend>, string>({
  name: 'sentConsultation',

  async send(question) {
    const result = await askResult<{ data?: { id?: string } } | null>(endpointTable.email_states, question)
    // Undefined when the answer carries no data or no id.
    return result?.data?.id
  },

  // Looks through the first page alone, the family's ten newest. Both sides carry emoji as
  // references, so the texts are compared as they are.
  find: async (sent) =>
    (await ownPage(1)).rows
      .filter(
        ({ title, content, syoufk, createTm }) =>
          title === sent.title &&
          content === sent.content &&
          syoufk === sent.syoufk &&
          isSince(sent, createTm),
      )
      .map(({ id }) => id),

  idOf: (id) => id,

  forget(sent) {
    // The unit that is offered first need not be chosen.
    const toSend = ({ syoufk, ...entries }: QuestionEntries) =>
      questionToSend({ ...entries, syoufk: syoufk || sent.syoufk })
    forgetSent(questionDraft, toSend, sent)
  },
})
