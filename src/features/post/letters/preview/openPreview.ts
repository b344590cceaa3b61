import { openPage } from '@/core/pages'
import { store } from '@/core/store'
import { writingOf } from '../draft/draft'
import { type Paper, previewMarkup } from '../stationery/markup'

/** Shows the letter of the draft as it will be: its photographed pages, or its text on the chosen paper or another one. */
export function openPreview(paper: Paper = store.actmailmodel) {
  if (writingOf() === 'photographed') return openPage('pages/e_mailbox/prevent_look', { mailType: 'photo' })
  store.prevent_text = previewMarkup(store.mailtext, paper)
  return openPage('pages/e_mailbox/prevent_look')
}
