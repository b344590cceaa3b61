/*
 * Mounts the comments of one video against a fake server, and checks how they take an odd reply, a
 * lost answer, a new sign-in and hasty likes. Both tests share one mounted page: the second clicks
 * buttons that the first has put into the document, so it cannot run alone.
 */
import { expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { pageKey } from '@/core/pages/hooks'
import { newPage } from '@/core/pages/stack'
import { store } from '@/core/store'
import VideoComments from './VideoComments.vue'

/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this object.
 */
const server = vi.hoisted(() => ({ isLost: false, likes: 0 }))
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askServer: async () => {
    server.likes++
    return { status: 1 }
  },
  // Every list request gets this same answer: a comment that counts 5 replies and brings two, one
  // of them null.
  askResult: async () => {
    if (server.isLost) throw new Error('lost')
    const reply = { commentId: 'reply', communityUserId: 'reader', content: '同感', createTm: '' }
    const comment = { ...reply, commentId: 'comment', content: '孩子笑了&#128512;', commentNum: 5 }
    return { data: [{ ...comment, comments: [reply, null] }], pageCount: 1 }
  },
}))

const button = (name: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(name))

it('shows a comment beside an odd reply, and offers its replies again when somebody signs in', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  createApp(VideoComments, { show: true, videoId: 'video', commentNum: 1 })
    .provide(pageKey, newPage('pages/index/home'))
    .mount(document.body.appendChild(document.createElement('div')))
  await vi.waitFor(() => expect(button('同感')).toBeDefined())
  // The entity &#128512; from the server must appear as the emoji itself.
  expect(button('孩子笑了😀')).toBeDefined()
  expect(logged).toHaveBeenCalledOnce()

  server.isLost = true
  button('展开5条评论')!.click()
  // The failed request for the replies takes the button away.
  await vi.waitFor(() => expect(button('展开5条评论')).toBeUndefined())
  server.isLost = false
  // A new communityUserId makes the list renew itself, which brings the button back; the server
  // must answer again by then.
  store.userinfo = { communityUserId: 'mother' }
  await vi.waitFor(() => expect(button('展开5条评论')).toBeDefined())
})

it('sends one like at a time, whichever comment it is for', async () => {
  store.familyinfo = { id: 'family-1' }
  const likes = [...document.querySelectorAll<HTMLElement>('[aria-label="点赞"]')]
  // The clicks follow each other without a pause, so the second comes while the first like is
  // still on its way.
  for (const like of likes) like.click()
  await vi.waitFor(() =>
    expect(likes.map((like) => like.getAttribute('aria-pressed'))).toEqual(['true', 'false']),
  )
  expect(server.likes).toBe(1)
})
