import { type Component, defineAsyncComponent, defineComponent, h, ref, type VNode } from 'vue'
import { store } from '../store'
import { onShow } from './hooks'
import { screenOf } from './screens'
import { goBack, isTab } from './stack'
import type { Route, Screen } from './types'

const components = new Map<Route, Component>()

/** Such a page has no bar, and so no arrow. */
const wayBack = (route?: Route) =>
  route &&
  !isTab(route) &&
  h('button', { class: 'btn-md btn-text', type: 'button', onClick: () => goBack() }, '返回')

const waiting = (route?: Route) => () =>
  h('div', { class: 'page-waiting' }, [h('p', { role: 'status' }, '正在打开…'), wayBack(route)])
const failed = (route?: Route) => () =>
  h('div', { class: 'page-waiting' }, [
    h('p', '页面打开失败，请检查网络'),
    h('button', { class: 'btn-md', type: 'button', onClick: () => location.reload() }, '重新加载'),
    wayBack(route),
  ])

/** A screen that is slow to arrive says so; one that does not arrive can be asked for again. */
const arriving = (loader: () => Promise<Component>, route?: Route) =>
  defineAsyncComponent({
    loader,
    loadingComponent: waiting(route),
    errorComponent: failed(route),
    delay: 200,
    timeout: 60_000,
    onError: (_, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 1000) : fail()),
  })

export function screenComponent(route: Route) {
  const known = components.get(route)
  if (known) return known
  const component = arriving(() => fetchScreen(route), route)
  components.set(route, component)
  return component
}

/** A large part of a page, such as one of its tabs, that is fetched when it is first shown. */
export const laterPart = (load: Screen) => arriving(async () => (await load()).default)

async function fetchScreen(route: Route): Promise<Component> {
  const attached = await screenOf(route)
  // The stack is closing this page.
  if (!attached) return () => null
  const { default: screen } = await attached.screen()
  const draw = () => h(screen, attached.props)
  return attached.needsAccount ? ofFamily(draw) : draw
}

/** In its place stands the slot while it is shown to nobody's account. Signing out leaves a page in sight as it was. */
const ofFamily = (draw: () => VNode) =>
  defineComponent((_, { slots }) => {
    const hasFamily = () => Boolean(store.familyinfo.id)
    const isShown = ref(hasFamily())
    onShow(() => {
      isShown.value = hasFamily()
    })
    return () => (isShown.value ? draw() : slots.default?.())
  })
