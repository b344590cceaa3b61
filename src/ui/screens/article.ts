export interface Article {
  title?: string
  date?: string
  /** Markup from the server. */
  text: string
}

export type ArticleLoader = (
  query: Readonly<Record<string, string | undefined>>,
) => Promise<Article | undefined>
