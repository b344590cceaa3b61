import { hasInjectionContext, type InjectionKey, inject, type Ref } from 'vue'

export const paneKey: InjectionKey<Readonly<Ref<boolean>>> = Symbol('pane')
const always = { value: true } as const

/** False while the tab of its page, in which the caller is set up, is hidden. */
export const usePaneShown = (): { readonly value: boolean } =>
  hasInjectionContext() ? inject(paneKey, always as Ref<boolean>) : always
