/*
 * Checks that a shared article carries its own cover when it has one, and the logo from the
 * settings otherwise.
 */
import { expect, test } from 'vitest'
import { settings } from '@/settings'
import { type Information, shareCardOf } from './article'

test.each([
  ['/reunion.png', expect.stringMatching(/\/resources\/reunion\.png$/)],
  ['', settings.shareLogo],
])('an article with the cover "%s" is shared with a picture that is there', (cover, imageUrl) =>
  expect(shareCardOf({ id: '1', cover } as Information)).toMatchObject({ imageUrl }),
)
