/*
 * Checks the order and times of due jobs, the single decision of a review, and the return to
 * seeds. The tests share `log` and the clock, so everything is reset before each one.
 */
import { beforeEach, expect, test } from 'vitest'
import { advance, decide, later, now, review, waiting } from './clock'
import { reset, state } from './state'

const log = state<string[]>('log', () => [])
beforeEach(reset)

test('what is due happens in order, each at its own time', () => {
  const start = now().getTime()
  const note = (name: string) => () => log.push(`${name} ${Math.round((now().getTime() - start) / 60_000)}`)
  later(10, 'late', note('late'))
  later(2, 'early', () => {
    note('early')()
    later(3, 'follower', note('follower'))
  })
  advance(1)
  expect(log).toEqual([])
  // 21 minutes in all. "follower" is set while the clock stands at minute 2, so it falls due at 2
  // + 3 = 5, ahead of "late".
  advance(20)
  expect(log).toEqual(['early 2', 'follower 5', 'late 10'])
})

test('a review is decided once: by hand, by itself, or not at all when it was taken back', () => {
  let taken = false
  const ask = (title: string, waits?: () => boolean) =>
    review({ title, approve: () => log.push(`${title} yes`), refuse: () => log.push(`${title} no`), waits })
  ask('first')
  ask('second')
  ask('third', () => !taken)
  const [first] = waiting()
  expect(decide(first!.id, '拒绝')).toBe(true)
  expect(decide(first!.id, '通过')).toBe(false)
  taken = true
  // Beyond the usual 3 minutes, so "second" approves itself; "third" no longer waits and is passed
  // over.
  advance(60)
  expect(log).toEqual(['first no', 'second yes'])
})

test('a new start clears what still waited and fills every part from its seed again', () => {
  const world = state('garden', () => ({ trees: ['elm'] as string[] }))
  world.trees.push('oak')
  later(1, 'storm', () => world.trees.pop())
  reset()
  advance(5)
  expect(world.trees).toEqual(['elm'])
})
