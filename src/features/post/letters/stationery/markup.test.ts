/*
 * Pins down the markup that letters and templates turn into, mostly by comparing exact strings,
 * since a single sign decides whether something is text or markup. The cases go from bare text to
 * printed letters and previews, and end with template values that must not get into a style.
 */
import { expect, it } from 'vitest'
import { asMarkup, letterMarkup, previewMarkup } from './markup'

it.each([
  [
    'tags and references',
    `<b>"A" & 'B'</b> &lt;`,
    '&lt;b&gt;&quot;A&quot;&nbsp;&amp;&nbsp;&#39;B&#39;&lt;/b&gt;&nbsp;&amp;lt;',
  ],
  [
    'line ends, indents and runs of blanks',
    '\u3000妈\r\n\n a  b\t',
    '&nbsp;妈<br/><br/>&nbsp;a&nbsp;&nbsp;b&nbsp;',
  ],
  ['emoji', '好😀', '好&#128512;'],
])('shows %s as they were written', (_, text, markup) => {
  expect(asMarkup(text)).toBe(markup)
})

it('gives each paper its margins, colour and letters, and a plain one the usual ones', () => {
  const paper = {
    brimLeft: 1,
    brimTop: '2',
    brimRight: 3,
    brimBottom: 4.5,
    templateColor: '#5a3a1b',
    fontSize: 30,
    rowHeight: 1.6,
  }
  const look = 'color:#5a3a1b;font-size:30px;line-height:1.6em'
  const brims = 'padding-left:1em;padding-top:2em;padding-right:3em;padding-bottom:4.5em'
  expect(letterMarkup('好', paper, '<hr>')).toBe(
    `<div style="${brims};${look}"><div style="width:100%;height:100%;background:transparent">好</div><hr></div>`,
  )
  expect(letterMarkup('好', {})).toContain('color:#000000;font-size:24px;line-height:1em')
  // A preview's letters are 10 smaller than the template's, but at least 14: 30 gives 20, 20 would
  // give 10, and a missing size counts as 0.
  const sizes = [30, 20, undefined].map(
    (fontSize) => /font-size:(\w+)/.exec(previewMarkup('好', { fontSize }))?.[1],
  )
  expect(sizes).toEqual(['20px', '14px', '14px'])
})

it('lets nothing but lengths, colours and addresses into a style', () => {
  const evil = `red;background:url(//x)"><script>`
  const paper = {
    brimTop: evil,
    rowHeight: evil,
    fontSize: '9;x:1',
    templateColor: evil,
    backgroundImg: `javascript:${evil}`,
  }
  // Each bad value must fall back just as a missing one does. '9;x:1' begins with a digit, but
  // Number() makes NaN of the whole.
  expect(previewMarkup('', paper)).toBe(previewMarkup('', {}))

  const address = `https://a.cn/纸 (1)');x:url('b"c.png?a=1&copy=2`
  // Quotes are encoded because they would end the address; blanks and brackets may stay within
  // them.
  expect(previewMarkup('', { backgroundImg: address })).toContain(
    `background-image:url('https://a.cn/纸 (1)%27);x:url(%27b%22c.png?a=1&amp;copy=2')`,
  )
})
