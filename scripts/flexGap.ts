import type { Plugin, Rule } from 'postcss'

/**
 * iPhones before iOS 14.5 know `gap` in grids but not in flex boxes: there the children get margins instead. The
 * condition holds only on them, since `translate` came with the same version.
 */
const olderPhones = '(-webkit-touch-callout: none) and (not (translate: none))'

export function flexGap(): Plugin {
  return {
    postcssPlugin: 'flex-gap',
    OnceExit(root, { AtRule, Rule }) {
      const spaced: Rule[] = []
      root.walkRules((rule) => {
        const gap = declared(rule, 'gap')?.split(' ')[0]
        if (!gap || !declared(rule, 'display')?.includes('flex')) return
        const isColumn = declared(rule, 'flex-direction') === 'column'
        const selector = rule.selectors.map((one) => `${one} > * + *`).join(', ')
        const { source } = rule
        const margin = { prop: isColumn ? 'margin-top' : 'margin-left', value: gap, source }
        spaced.push(new Rule({ selector, nodes: [], source }).append(margin))
      })
      if (spaced.length)
        root.append(new AtRule({ name: 'supports', params: olderPhones, nodes: spaced, source: root.source }))
    },
  }
}

const declared = (rule: Rule, prop: string) => {
  let value: string | undefined
  rule.each((node) => {
    if (node.type === 'decl' && node.prop === prop) value = node.value
  })
  return value
}
