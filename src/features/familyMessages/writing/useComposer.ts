/*
 * Drives a composer page: it begins a manuscript on load, exposes its form with the problem that
 * blocks sending, and sends it. A new message or a reply goes on to `useHandIn`; one already on
 * the server is saved and then paid for. The form belongs to the manuscript, and `useParties`
 * changes the people in it. A choice of people is applied only after opening has filled the form,
 * so both share one promise.
 */
import { computed, ref, shallowRef } from 'vue'
import { whileSending } from '@/core/notices'
import { goBack, onBackPress, onLoad, onShow, type Query, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { complain, passes, usePhotoUploads } from '@/ui'
import { type DefaultUnit, type MessageKind, openPayment, unitWithTerms } from '../service'
import { bodies, problemsOf } from './bodies'
import { changeOf } from './change'
import type { Manuscript } from './manuscript'
import { openMessageBook } from './messageBook'
import { newMessage } from './newMessage'
import { checkRecipient } from './people/recipients'
import { useParties } from './people/useParties'
import { tellOrdered } from './tellOrdered'
import { useHandIn } from './useHandIn'
import { wishOf } from './wish'

/** A new message, or with its id one that waits to be paid. */
const manuscriptFor = (kind: MessageKind, { messageId }: Query): Manuscript =>
  messageId ? changeOf(kind, String(messageId)) : newMessage()

/** Writes a message of one kind, and hands it in. */
export function useComposer(kind: MessageKind, begin = manuscriptFor) {
  const { checksRecipient, needsBook } = bodies[kind.name]
  const goOn = useGoOn()
  const manuscript = shallowRef<Manuscript>()
  const form = computed(() => manuscript.value?.form.value ?? {})
  const isNew = computed(() => !manuscript.value?.stored)

  /** Where this message goes. */
  const unit = useRecord(() => manuscript.value!.open())
  let opening: Promise<unknown> | undefined
  const open = () => {
    opening = unit.load()
    return opening
  }
  const { renewRecipient, ...parties } = useParties(
    form,
    () => opening,
    () => manuscript.value?.answers,
  )
  onLoad(async (query) => {
    manuscript.value = begin(kind, query)
    // Not awaited: the look may take seconds and then wait for an answer, and the form is to open
    // meanwhile.
    if (isNew.value) void tellOrdered(kind)
    await open()
    // Needs the filled form: it looks the recipient up at the form's unit, and clears the choice
    // if he is no longer listed there.
    if (isNew.value && form.value.tamselid) await passes(renewRecipient)
  })

  const limit = computed(() => unit.record.value?.tag.letter.sendWords || store.sendWords)
  const problems = computed(() => problemsOf(kind, form.value, limit.value))
  /** What keeps it from being sent. */
  const problem = computed(() => problems.value.find(([isWrong]) => isWrong)?.[1])

  const { handIn, ...sending } = useHandIn(kind)
  let wasAtPayment = false
  onShow(() => {
    // Only a return from payment loads anew; coming back from choosing a person leaves the form as
    // it is.
    if (wasAtPayment) void open()
    wasAtPayment = false
  })

  const { photosReady } = usePhotoUploads()
  const { run: send } = useAction(async () => {
    if (!(await photosReady()) || complain(...problems.value)) return
    const { stored, answers } = manuscript.value!
    // Choosing from the list may have given a reply a `tamselid`, but a reply goes by the number
    // alone, so it is dropped here.
    const wish = wishOf(kind, answers ? { ...form.value, tamselid: undefined } : form.value)
    let to: DefaultUnit | undefined
    const isWelcome = await passes(async () => {
      // A composer above this one may have been for another unit.
      to = await unitWithTerms(wish.syoufk)
      if (checksRecipient && wish.jqId) await checkRecipient(wish.syoufk, wish.jqId)
      // Comes last, since it can open a book on the server, which must not happen when the unit or
      // the recipient check fails.
      if (needsBook) await openMessageBook()
      return undefined
    })
    if (!isWelcome || !to) return
    if (!stored) return handIn(to, wish, Boolean(answers))
    try {
      // Saved before payment opens; on failure people stay here and do not go on to pay for the
      // earlier text.
      await whileSending(stored.save)
    } catch (failure) {
      return tellFailure(failure, '修改失败')
    }
    await goOn(() => {
      wasAtPayment = true
      const { messageMode, perinfoName } = wish
      return openPayment({ messageId: stored.messageId, type: '1', messageMode, perinfoName })
    })
  })

  /** The keyboard takes the room of all else. */
  const isTyping = ref(false)
  async function leave() {
    // What is on its way stays on the phone until it has arrived.
    const isOnItsWay = sending.busy.value || sending.isUnclear.value
    // While a sending is busy or unclear nobody is asked, because a yes in `newReply` discards the
    // kept reply.
    const mayLeave = isOnItsWay || !manuscript.value?.mayLeave || manuscript.value.mayLeave(problem.value)
    if (await mayLeave) await goBack()
  }
  onBackPress(() => {
    if (isTyping.value) (document.activeElement as HTMLElement | null)?.blur()
    else void leave()
    // Returned at once, because `leave` may still be waiting for an answer and goes back by
    // itself.
    return true
  })

  return { ...parties, ...sending, form, isNew, unit, limit, problem, send, isTyping }
}

export type Composer = ReturnType<typeof useComposer>
