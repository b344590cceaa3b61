import { type AtRule, atRule, type Declaration, type Plugin, type Rule } from 'postcss'

const comparison = /(^|[^\w-])(max|min|env)\(/

/**
 * Browsers before 2020 know no `max()` and no `min()`, and drop what is written with them. They alone get the size that
 * a phone would mostly choose: the last one of `max()`, the first of `min()`, and no room for a notch.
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
  const plain = rule.clone({ nodes: [] })
  plain.append(sizes.map((size) => size.clone({ value: plainSize(size.value) })))
  return atRule({ name: 'supports', params: 'not (top: max(0px, 0px))' }).append(plain)
}

export function plainSize(value: string): string {
  const found = comparison.exec(value)
  if (!found) return value
  const [opening, before = '', name] = found
  const start = found.index + opening.length
  const { choices, end } = choicesFrom(value, start)
  const choice = name === 'env' ? (choices[1] ?? '0px') : name === 'max' ? choices.at(-1)! : choices[0]!
  const size = /^(?!calc).*\s[-+*/]\s/.test(choice) ? `calc(${choice})` : choice
  return plainSize(value.slice(0, found.index) + before + size + value.slice(end))
}

/** What stands between the commas, up to the bracket that closes the comparison. */
function choicesFrom(value: string, start: number) {
  const choices = ['']
  let depth = 0
  let end = start
  for (; end < value.length; end++) {
    const letter = value[end]
    if (letter === ')' && !depth--) break
    if (letter === '(') depth++
    if (letter === ',' && !depth) choices.push('')
    else choices[choices.length - 1] += letter
  }
  return { choices: choices.map((choice) => choice.trim()), end: end + 1 }
}
