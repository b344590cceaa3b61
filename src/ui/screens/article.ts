import type { Component } from 'vue'

export interface Article {
  title?: string
  author?: string
  date?: string
  /** Markup from the server. */
  text: string
}

/** Gets the page's query; undefined means that there is no such text. What it adds to the article reaches the slot. */
export type ArticleLoader<Shown extends Article = Article> = (
  query: Readonly<Record<string, string | undefined>>,
) => Promise<Shown | undefined>

/** What stands around a text. */
export interface ArticleFrame<Shown extends Article = Article> {
  /** Title of the bar. */
  bar: string
  /** On the right of the bar. It can be tapped before the article is there. */
  button?: { text: string; icon?: Component; tap: (article?: Shown) => unknown }
  /** What the arrow does instead of going back one page. */
  leave?: () => unknown
  /** Shown when there is no text. */
  empty?: string
  /** Said of a failure for which the server has no words. */
  otherwise?: string
  isRefreshable?: boolean
  /** What leads on takes no taps while the text is on its way. */
  masks?: boolean
}
