import { createDialog, type DialogOptions } from './createDialog'

/** A question or notice in plain text. */
export const popupAlter = createDialog()

/** The same with markup from the server as its message. */
export const popupAlterHtml = createDialog()

/** Answers true for the main button and false for every other way out. */
export function ask(options: Omit<DialogOptions, 'success' | 'cancel'>) {
  return new Promise<boolean>((answer) => {
    const success = (close: () => void) => {
      answer(true)
      close()
    }
    popupAlter.show({ ...options, success }, () => answer(false))
  })
}
