import { parse, type Rule } from 'postcss'
import type { Plugin } from 'vite'

/**
 * Browsers before the summer of 2020 leave no `gap` between flexible boxes and lay no button out as a grid, so that
 * two buttons would stick to each other. They alone load a file that gives such boxes margins.
 */
export const gapsAsMargins = (): Plugin => ({
  name: 'gaps-as-margins',
  apply: 'build',
  enforce: 'post',
  generateBundle(_, bundle) {
    const styles = Object.values(bundle).flatMap((file) =>
      file.type === 'asset' && file.fileName.endsWith('.css') ? String(file.source) : [],
    )
    this.emitFile({ type: 'asset', fileName: 'olderBrowsers.css', source: marginsFor(styles.join('\n')) })
  },
})

export function marginsFor(styles: string) {
  const inFlexible: string[] = []
  const inButtons: string[] = []
  parse(styles).walkRules((rule) => {
    const { display = '', gap, ...style } = valuesOf(rule)
    const [below, beside = below] = gap?.split(' ') ?? []
    if (display.includes('flex') && gap) {
      const flow = `${style['flex-direction']} ${style['flex-wrap']} ${style['flex-flow']}`
      if (flow.includes('column')) inFlexible.push(`${within(rule, '*+*')}{margin-top:${below}}`)
      else if (/\bwrap/.test(flow) && !style['justify-content'])
        inFlexible.push(`${within(rule, '*')}{margin:0 ${beside} ${below} 0}`)
      else inFlexible.push(`${within(rule, '*+*')}{margin-left:${beside}}`)
    }
    if (display.includes('grid') && !style['grid-template-columns']) {
      const isCentred = /center$/.test(style['justify-items'] ?? style['place-items'] ?? '')
      if (isCentred) inButtons.push(`${within(rule, '*', 'button')}{margin:0 auto}`)
      if (gap) inButtons.push(`${within(rule, '*+*', 'button')}{margin-top:${below}}`)
    }
  })
  return `${inFlexible.join('\n')}\n@supports not (top:max(0px,0px)){\n${inButtons.join('\n')}\n}\n`
}

const valuesOf = (rule: Rule): Record<string, string | undefined> =>
  Object.fromEntries(rule.nodes.flatMap((node) => (node.type === 'decl' ? [[node.prop, node.value]] : [])))

/** Names the boxes in a way that counts for little: those that have margins of their own keep them. */
const within = ({ selectors }: Rule, boxes: string, tag = '') =>
  selectors.map((name) => `${name.replace(/[^\s>+~]+$/, `${tag}:-webkit-any($&)`)}>${boxes}`).join()
