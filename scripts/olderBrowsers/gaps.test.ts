/*
 * Checks the rules that marginsFor writes in place of gaps, its two parts apart: those for
 * flexible boxes and those for buttons.
 */
import { expect, it } from 'vitest'
import { marginsFor } from './gaps.ts'

const ofFlexible = (styles: string) => marginsFor(styles).split('\n@supports')[0]
const ofButtons = (styles: string) => /\{\n(.*)\n\}/s.exec(marginsFor(styles))![1]!.split('\n')

it.each([
  ['in a row', 'nav{display:flex;gap:.2rem}', ':-webkit-any(nav)>*+*{margin-left:.2rem}'],
  [
    'one below the other',
    '.a,.b>p{display:inline-flex;flex-direction:column;gap:.1rem}',
    ':-webkit-any(.a)>*+*,.b>:-webkit-any(p)>*+*{margin-top:.1rem}',
  ],
  [
    'in several rows',
    'ul{display:flex;flex-wrap:wrap;gap:.1rem .2rem}',
    ':-webkit-any(ul)>*{margin:0 .2rem .1rem 0}',
  ],
  ['in a grid, whose gaps they know', 'ul{display:grid;gap:.2rem}', ''],
])('boxes %s', (_, styles, margins) => {
  expect(ofFlexible(styles)).toBe(margins)
})

it('a button that is a grid of one column', () => {
  expect(ofButtons('nav .add{display:grid;gap:.2rem;justify-items:center}')).toEqual([
    'nav button:-webkit-any(.add)>*{margin:0 auto}',
    'nav button:-webkit-any(.add)>*+*{margin-top:.2rem}',
  ])
  // A grid with columns of its own adds nothing, and splitting the empty block gives one empty
  // line.
  expect(ofButtons('ul{display:grid;grid-template-columns:1fr 1fr;gap:.2rem}')).toEqual([''])
})
