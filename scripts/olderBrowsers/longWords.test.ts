/*
 * Runs the plugin on two rules and compares the whole output: the older declaration must come
 * before `anywhere`, and `normal` stays untouched.
 */
import postcss from 'postcss'
import { expect, test } from 'vitest'
import { longWords } from './longWords'

test('old browsers are told in their own way to break long words, and only those', async () => {
  const styles = 'a { overflow-wrap: anywhere } b { overflow-wrap: normal }'
  const { css } = await postcss([longWords()]).process(styles, { from: undefined })
  expect(css).toBe('a { word-break: break-word; overflow-wrap: anywhere } b { overflow-wrap: normal }')
})
