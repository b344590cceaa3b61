import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, relative, resolve } from 'node:path'
import type { Plugin } from 'postcss'

const fontFile = resolve('node_modules/.cache/tamsel/kit-icons.woff2')

/**
 * The widget kit carries its icon font inside its styles, where it would weigh on every start. Here it becomes a file
 * of its own, fetched when an icon is first drawn.
 */
export function kitFont(): Plugin {
  return {
    postcssPlugin: 'kit-font',
    AtRule: {
      'font-face'(face) {
        face.walkDecls('src', (source) => {
          const font = /url\(["']?data:font\/woff2[^,]*;base64,([^"')]+)/.exec(source.value)?.[1]
          const styles = source.source?.input.file
          if (!font || !styles) return
          mkdirSync(dirname(fontFile), { recursive: true })
          writeFileSync(fontFile, Buffer.from(font, 'base64'))
          source.value = `url("${relative(dirname(styles), fontFile)}") format("woff2")`
        })
      },
    },
  }
}
