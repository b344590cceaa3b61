import { type AtRule, atRule, type Declaration, type Plugin, type Rule } from 'postcss'

/** What stands between two commas, with its own brackets up to two deep. */
const choice = String.raw`(?:[^,()]|\((?:[^()]|\([^()]*\))*\))+`
const comparison = new RegExp(String.raw`\b(max|min|env)\((${choice}(?:,${choice})*)\)`)

/**
 * Browsers before 2020 know no `max()`, `min()` and `env()`, and drop what is written with them. They alone get the size
 * that a phone would mostly choose: the last one of `max()`, the first of `min()`, and no room for a notch.
 */
export function plainSizes(): Plugin {
  return {
    postcssPlugin: 'plain-sizes',
    OnceExit(root) {
      root.walkRules((rule) => {
        const sizes = rule.nodes.filter(
          (node): node is Declaration => node.type === 'decl' && comparison.test(node.value),
        )
        if (sizes.length) rule.after(forOldBrowsers(rule, sizes))
      })
    },
  }
}

function forOldBrowsers(rule: Rule, sizes: Declaration[]): AtRule {
  const plain = rule.clone({ nodes: sizes.map((size) => size.clone({ value: plainSize(size.value) })) })
  return atRule({ name: 'supports', params: 'not (top: max(0px, 0px))', nodes: [plain] })
}

export function plainSize(value: string): string {
  const [whole, name, list] = comparison.exec(value) ?? []
  if (!whole || !list) return value
  const choices = list.match(new RegExp(choice, 'g'))!.map((size) => size.trim())
  const size = name === 'min' ? choices[0]! : (choices.slice(1).pop() ?? '0px')
  const isSum = /^(?!calc|min|max).*\s[-+*/]\s/.test(size)
  return plainSize(value.replace(whole, () => (isSum ? `calc(${size})` : size)))
}
