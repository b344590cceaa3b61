import { reactive } from 'vue'

type Answer = (close: () => void) => void
/** Null, false or "" leaves the button out. */
type Label = string | null | false

export interface DialogOptions {
  title?: string
  msg?: string
  cancelLabel?: Label
  successLabel?: Label
  /** Gets the dialog's close function and has to call it; without a callback the button just closes. */
  success?: Answer
  cancel?: Answer
}

/** Nervous fingers tap twice: only the last tap counts, once the finger rests. */
const restingTime = 300

export function createDialog() {
  const state = reactive({
    shown: false,
    title: '提示',
    msg: '',
    cancelLabel: '' as Label,
    successLabel: '' as Label,
  })
  let answers: { success?: Answer; cancel?: Answer } = {}
  let tellGone = () => {}
  let debounceTimer: ReturnType<typeof setTimeout> | undefined

  function close() {
    clearTimeout(debounceTimer)
    state.shown = false
    tellGone()
  }

  /** `gone` is told when this question is closed or replaced, in whatever way. */
  function show(options: DialogOptions, gone = () => {}) {
    close()
    const { title = '提示', msg = '', cancelLabel = '取消', successLabel = '确认', success, cancel } = options
    answers = { success, cancel }
    tellGone = gone
    Object.assign(state, { shown: true, title, msg, cancelLabel, successLabel })
  }

  function tap(key: 'success' | 'cancel') {
    clearTimeout(debounceTimer)
    debounceTimer = setTimeout(() => (answers[key] ?? close)(close), restingTime)
  }

  return { state, show, close, tap }
}
