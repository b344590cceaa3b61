/*
 * Presses keys in the kit's widgets and checks two things together: whether a click arrives and
 * whether the browser is kept from its own part. `press` mounts a widget and sends it a key, which
 * bubbles up to the one listener that `clickByKeys` adds for the whole run. The shared `onClick`
 * counts the clicks and is emptied before each case.
 */
import { Button } from 'vant/es/button'
import { Cell } from 'vant/es/cell'
import { Checkbox } from 'vant/es/checkbox'
import { Field } from 'vant/es/field'
import { Radio } from 'vant/es/radio'
import { Switch } from 'vant/es/switch'
import { beforeEach, expect, test, vi } from 'vitest'
import { type Component, createApp, h } from 'vue'
import { clickByKeys } from './keyboard'

clickByKeys()

const onClick = vi.fn()
beforeEach(() => onClick.mockClear())

/** Draws one of the kit's widgets, and presses a key in it; answers whether the browser is kept from its own part. */
function press(widget: Component, props: object, init: KeyboardEventInit, part = '*') {
  const place = document.body.appendChild(document.createElement('div'))
  createApp(() => h(widget, { ...props, onClick })).mount(place)
  // Without `bubbles` the listener on the window would not hear the key, and without `cancelable`
  // `defaultPrevented` would stay false.
  const key = new KeyboardEvent('keydown', { bubbles: true, cancelable: true, ...init })
  place.querySelector(part)!.dispatchEvent(key)
  return key.defaultPrevented
}

test.each([
  ['a tick box', Checkbox, {}],
  ['a radio mark', Radio, {}],
  ['a switch', Switch, {}],
  ['a row that leads on', Cell, { isLink: true }],
])('Space and Enter click %s, a key that is held down only once', (_, widget, props) => {
  for (const key of [' ', 'Enter']) {
    expect(press(widget, props, { key })).toBe(true)
    expect(press(widget, props, { key, repeat: true })).toBe(true)
  }
  // Four presses make two clicks: a repeated key is kept from the browser too, but clicks nothing.
  expect(onClick).toHaveBeenCalledTimes(2)
})

test.each([
  ['another key', Checkbox, {}, { key: 'a' }],
  ['what cannot be used', Checkbox, { disabled: true }, { key: ' ' }],
  ['a row that only tells', Cell, {}, { key: 'Enter' }],
  ['a real button, which clicks by itself', Button, {}, { key: 'Enter' }],
  ['the field in a row that leads on', Field, { isLink: true }, { key: 'Enter' }, 'input'],
  ['words that are being composed', Checkbox, {}, { key: 'Enter', isComposing: true }],
] as const)('a key leaves to the browser: %s', (_, widget, props, init, part?: string) => {
  expect(press(widget, props, init, part)).toBe(false)
  expect(onClick).not.toHaveBeenCalled()
})
