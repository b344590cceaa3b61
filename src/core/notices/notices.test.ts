/*
 * Checks how toasts, waits and failures behave as pages are opened and left. `followPages` plays
 * the navigation: it gets the open pages, with the one in front last. Waits are then read from
 * `shownWait` and `isMasked`, toasts from the page's elements. Waits outlive a test unless they
 * are ended, so each test ends or gives up its own.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { onThisPage, tellFailure } from '../server/failure'
import { useAction } from '../use'
import { hideLoading, orElse, showLoading, showToast, whileLoading, whileSending } from '.'
import { canGiveUp, followPages, giveUpWaiting, isMasked, shownWait } from './waits'

vi.mock('vant/es/toast/style', () => ({}))

const toasts = () =>
  [...document.querySelectorAll<HTMLElement>('#app .van-toast')]
    .filter((toast) => toast.style.display !== 'none')
    .map((toast) => toast.textContent)
const after = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds)
/**
 * Never settles, so a look-up waiting for it can end only by being given up.
 */
const never = () => new Promise<string>(() => {})
const [home, form, call] = [1, 2, 3]

document.body.innerHTML = '<div id="app"></div>'
// Tests change which pages are open, so each one starts again with the form in front.
beforeEach(() => {
  vi.useFakeTimers()
  followPages([home, form])
})
afterEach(async () => {
  await after(5000)
  vi.useRealTimers()
})

// The newest wait gives the title; when it ends, the earlier one shows again. The extra
// `hideLoading` must do no harm.
it('shows a wait until the last one has ended, toasts or not', async () => {
  showLoading()
  showLoading({ title: '正在提交' })
  showToast('网络信号弱')
  await after(500)
  expect([shownWait.value?.title, toasts()]).toEqual(['正在提交', ['网络信号弱']])
  hideLoading()
  expect(shownWait.value?.title).toBe('加载中')
  hideLoading()
  hideLoading()
  expect([shownWait.value, isMasked.value]).toEqual([undefined, false])
})

it('does not bring back an old toast with the next wait', async () => {
  showToast('绑定成功')
  await after(3000)
  showLoading()
  await after(500)
  expect(toasts()).toEqual([])
  hideLoading()
})

// The wait disappears while another page covers the form and masks it again on return. Closing the
// form does not cancel the job, which still resolves after its 1000 ms.
it('keeps a sending to its page, and lets it go on when people leave', async () => {
  const sending = whileSending(() => new Promise((end) => setTimeout(end, 1000, 'sent')))
  expect([isMasked.value, canGiveUp.value]).toEqual([true, false])
  followPages([home, form, call])
  expect([shownWait.value, isMasked.value]).toEqual([undefined, false])
  followPages([home, form])
  expect(isMasked.value).toBe(true)
  followPages([home])
  await after(1000)
  expect(await sending).toBe('sent')
})

it.each([
  ['by its button', giveUpWaiting],
  ['by leaving the page', () => followPages([home])],
])('frees the action of a look-up that is given up %s, and goes no further', async (_, leave) => {
  const goOn = vi.fn()
  // `orElse` must not turn giving up into its fallback, or `goOn` would be called with it.
  const { run, busy } = useAction(async () => goOn(await whileLoading(never).catch(orElse('fallback'))))
  const tapped = run()
  leave()
  // This resolves although the job never does, which is what frees `busy`.
  await tapped
  expect([busy.value, isMasked.value]).toEqual([false, false])
  expect(goOn).not.toHaveBeenCalled()
})

it.each([
  ['on the page that asked', [home, form], ['连接超时']],
  ['nowhere else', [home], []],
])('tells a failure %s', async (_, pages, told) => {
  // The request is tied to the form while that is still in front, so this has to come before the
  // pages change. Once the form is closed, its failure is told to nobody.
  const request = onThisPage(Promise.reject({ errMsg: 'time-out' }))
  followPages(pages)
  await request.catch((failure) => tellFailure(failure, '连接超时'))
  await after(500)
  expect(toasts()).toEqual(told)
})
