import { expect, it } from 'vitest'
import { facePicture } from './facePicture'

it.each([
  ['/9j/4AAQSkZJRg==', 'data:image/jpg;base64,/9j/4AAQSkZJRg=='],
  ['https://files.example.org/head/1', 'https://files.example.org/head/1'],
  ['/9/head/1.jpg', '/9/head/1.jpg'],
  ['', ''],
  [undefined, undefined],
])('the photo %j is shown from %j', (photo, address) => {
  expect(facePicture(photo)).toBe(address)
})
