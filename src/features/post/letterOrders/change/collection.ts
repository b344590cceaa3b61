import { asMarkup, block } from '@/features/post/letters'
import { settings } from '@/settings'

/** Where the service receives the answers to a letter, and for whom. */
export interface Collection {
  orderFk?: unknown
  collectionAddress?: string
  collectionRecName?: string
  collectionRecPhone?: string
}

const ornament = (side: 'left' | 'right') =>
  `<img src="${settings.resourceServer}/emailapplet/static/images/order/app-${side}-icon.png" style="width:60px;height:10px">`

const heading = () => {
  const title = '<span style="margin:0 15px;font-size:18px">代收信</span>'
  const inTheMiddle = { display: 'flex', 'align-items': 'center', 'justify-content': 'center' }
  return block(inTheMiddle, ornament('left') + title + ornament('right'))
}

/** What is printed below such a letter, so that the answer finds its way. */
export function collectionMarkup(collection: Collection | null | undefined, note: string) {
  if (!collection?.orderFk) return ''
  const lines = [
    `代收地址：${collection.collectionAddress ?? ''}`,
    `收件人（家属）：${collection.collectionRecName ?? ''}`,
    `收件人手机号（家属）：${collection.collectionRecPhone ?? ''}`,
  ]
  return block(
    { 'white-space': 'pre-wrap', 'padding-top': '15px' },
    heading() +
      block({ 'line-height': '1.5em' }, asMarkup(note)) +
      lines.map((line) => block({ 'line-height': '1em' }, asMarkup(line))).join(''),
  )
}
