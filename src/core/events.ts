import { getCurrentScope, onScopeDispose } from 'vue'
import { createSignal, type Signal } from '@/platform/signal'

/**
 * What pages and the app tell each other without knowing each other, by name and payload. A feature adds its own where
 * it raises them: `declare module '@/core/events' { interface AppEvents { update: { state: string } } }`.
 */
export interface AppEvents {
  /** Before a page change: path of the page being left. */
  routerPathFrom: string
  /** After a page change: path of the page arrived at. */
  routerPathTo: string

  /** The privacy guide is accepted and a phone is known: pushes may be received. */
  initPushReciver: undefined
  /** Home is ready: pushes that waited for it open their page now. */
  pushMessage: undefined
  /** The meeting module signs out and the app restarts. */
  ywlogout: undefined
  /** Ask the phone which payment apps it has; the store's flags are fresh once `emit` returns. */
  hasPayApp: undefined

  /** A tap on the book-shop tab, from home or from the my tab. */
  openMailTips: TabTap
  openMyMailTips: TabTap
}

export interface TabTap {
  pagePath: string
  next: () => void
}

type Name = keyof AppEvents
type Listener<N extends Name> = (payload: AppEvents[N]) => void
type Payload<N extends Name> = AppEvents[N] extends undefined ? [] : [payload: AppEvents[N]]

const signals = new Map<Name, Signal<AppEvents[Name]>>()

function signalOf(name: Name) {
  const signal = signals.get(name) ?? createSignal<AppEvents[Name]>()
  signals.set(name, signal)
  return signal
}

/** Returns its own off function. What a page listens to in its setup ends with the page. */
function on<N extends Name>(name: N, listener: Listener<N>) {
  const stop = signalOf(name).listen((payload) => {
    try {
      listener(payload as AppEvents[N])
    } catch (failure) {
      // One listener's fault must not keep the others, or the one who raised the event, from going on.
      console.error(`A listener to "${name}" failed`, failure)
    }
  })
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

function once<N extends Name>(name: N, listener: Listener<N>) {
  const stop = on(name, (payload) => {
    stop()
    listener(payload)
  })
  return stop
}

/** Everybody stops listening to that event. */
const off = (name: Name) => void signals.delete(name)

/** Every listener has run to its end when this returns. Answers whether there was any. */
function emit<N extends Name>(name: N, ...[payload]: Payload<N>) {
  return signalOf(name).raise(payload as AppEvents[Name])
}

export const events = { on, once, off, emit }
