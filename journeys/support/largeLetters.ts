import type { Page } from '@playwright/test'

/**
 * The letters of all pages from now on, as the settings of an Android phone enlarge them: what is as wide as a letter
 * ("ch") grows with them, but no other length. No browser on a desk has such a setting.
 */
export function enlargeLetters(page: Page, times: number) {
  return page.addInitScript((factor) => {
    const seen = new WeakSet<CSSRule>()
    const isLength = /em|px|var\(--van/
    // On a phone "em" is still the size that the letters had. The browser here takes the larger one.
    const ownSize = /(^|[\s(:,])(-?[\d.]+em)\b(?! \/)/g

    function enlarge(rule: CSSRule) {
      if (seen.has(rule)) return
      seen.add(rule)
      if (rule instanceof CSSGroupingRule) for (const inner of rule.cssRules) enlarge(inner)
      if (!(rule instanceof CSSStyleRule) || rule.selectorText === 'html') return
      const { style } = rule
      const text = style.cssText.replace(ownSize, `$1calc($2 / ${factor})`)
      if (text !== style.cssText) style.cssText = text
      for (const name of ['font-size', 'line-height']) {
        const size = style.getPropertyValue(name)
        const isOwn = isLength.test(size) || (name === 'font-size' && size.includes('var('))
        if (isOwn) style.setProperty(name, `calc(${size} * ${factor})`, style.getPropertyPriority(name))
      }
    }
    // Icons have their size by attributes, which every style outdoes.
    const icons = `svg[width='1.2em'] { width: 1.2em; height: 1.2em }`
    const enlargeAll = () => {
      if (!document.getElementById('icons')) {
        document.head.insertAdjacentHTML('afterbegin', `<style id="icons">${icons}</style>`)
      }
      for (const sheet of document.styleSheets) for (const rule of sheet.cssRules) enlarge(rule)
    }
    // Styles arrive with their pages.
    document.addEventListener('load', enlargeAll, true)

    const kept = new WeakMap<CSSStyleDeclaration, string>()
    const keepOwnSizes = () => {
      for (const { style } of document.querySelectorAll<HTMLElement>('[style*="em"]')) {
        if (kept.get(style) === style.cssText) continue
        style.cssText = style.cssText.replace(ownSize, `$1calc($2 / ${factor})`)
        kept.set(style, style.cssText)
      }
    }
    new MutationObserver(keepOwnSizes).observe(document, {
      subtree: true,
      childList: true,
      attributeFilter: ['style'],
    })
  }, times)
}
