/*
 * Checks the conversions between named characters, numeric references, emoji and markup.
 */
import { expect, it } from 'vitest'
import { entitiesToUtf16, htmlEscape, replaceEmoji, utf16toEntities } from '.'

// Names are replaced in a single pass, so "&amp;lt;" ends as "&lt;" and not as a tag's bracket.
// Unknown names stay.
it.each([
  ['&lt;p&gt;', '<p>'],
  ['a&nbsp;b&shy;c', 'abc'],
  ['&cent;&plusmn;&frac12;&iquest;', '￠±½¿'],
  ['&Dagger;&dagger;', '‡†'],
  ['&hearts; &amp;lt;', '&hearts; &lt;'],
  [undefined, ''],
])('reads the notice text %s', (text, plain) => expect(htmlEscape(text)).toBe(plain))

it('sends emoji as references and reads them back', () => {
  const text = '爸爸😀👨‍👩‍👧 &好'
  expect(utf16toEntities('好😀')).toBe('好&#128512;')
  expect(entitiesToUtf16(utf16toEntities(text))).toBe(text)
  // This number lies beyond the last Unicode code point, where `String.fromCodePoint` would throw.
  expect(entitiesToUtf16('&#99999999;')).toBe('&#99999999;')
})

// References are decoded before escaping, so "&#60;" comes out as it went in instead of as a bare
// "<".
it.each([
  ['好[微笑]', /^好<img src="\/emoji\/0\.gif" [^>]*>$/],
  ['好[没有]', /^好\[没有\]$/],
  ['[<img src=x onerror=alert`1`>]', /^\[&#60;img src=x onerror=alert`1`&#62;\]$/],
  ['[a|b] [(c)]', /^\[a\|b\] \[\(c\)\]$/],
  ['&#128512;', /^😀$/],
  ['<img src=x onerror=alert(1)>', /^&#60;img src=x onerror=alert\(1\)&#62;$/],
  ['&#60;script&#62;', /^&#60;script&#62;$/],
  ['', /^$/],
])('shows the comment %s as written, with pictures for emoji', (text, shown) => {
  // The smiling face is on the second page, so the lookup has to cover all pages.
  const table = [
    {
      emojiPath: '/emoji/',
      emojiList: [[{ alt: '[大笑]', url: '1.gif' }], [{ alt: '[微笑]', url: '0.gif' }]],
    },
  ]
  expect(replaceEmoji(text, table)).toMatch(shown)
})
