import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { events } from './events'

it('has run every listener when it returns, even after one has failed', () => {
  const heard: string[] = []
  vi.spyOn(console, 'error').mockImplementation(() => {})
  events.on('hasPayApp', () => {
    throw new Error('no such app')
  })
  events.on('hasPayApp', () => heard.push('probe'))
  events.emit('hasPayApp')
  expect(heard).toEqual(['probe'])
})

it('stops listening after one event, when told to, and with the page', () => {
  const heard: string[] = []
  const page = effectScope()
  events.once('update', ({ state }) => heard.push(`once ${state}`))
  const stop = events.on('update', ({ state }) => heard.push(`on ${state}`))
  page.run(() => events.on('update', ({ state }) => heard.push(`page ${state}`)))
  events.emit('update', { state: 'W' })
  stop()
  events.emit('update', { state: 'Y' })
  page.stop()
  events.emit('update', { state: 'N' })
  expect(heard).toEqual(['once W', 'on W', 'page W', 'page Y'])
})
