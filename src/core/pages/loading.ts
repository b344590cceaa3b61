import { type Component, defineAsyncComponent, h } from 'vue'
import type { Screen } from './types'

const components = new Map<Screen, Component>()

const Waiting = () => h('p', { class: 'page-waiting', role: 'status' }, '正在打开…')
const Failed = () =>
  h('div', { class: 'page-waiting' }, [
    h('p', '页面打开失败，请检查网络'),
    h('button', { class: 'btn-md', type: 'button', onClick: () => location.reload() }, '重新加载'),
  ])

/** A screen that is slow to arrive says so; one that does not arrive can be asked for again. */
export function screenComponent(load: Screen) {
  const known = components.get(load)
  if (known) return known
  const component = defineAsyncComponent({
    loader: async () => (await load()).default,
    loadingComponent: Waiting,
    errorComponent: Failed,
    delay: 200,
    timeout: 60_000,
    onError: (_, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 1000) : fail()),
  })
  components.set(load, component)
  return component
}
