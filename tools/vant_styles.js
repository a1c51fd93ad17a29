import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

const DEFAULTS = /:root,:host\{(.*?)\}/g
const font = 'src/ui/look/vant-icon.woff2'

/** What every control of Vant names as the first value of its variables: `--van-swipe-indicator-size` is `6px`. */
const defaults = new Map(
  readdirSync('node_modules/vant/es', { recursive: true })
    .filter((file) => /^[\w-]+.index\.css$/.test(file))
    .flatMap((file) =>
      [...readFileSync(`node_modules/vant/es/${file}`, 'utf8').matchAll(DEFAULTS)].flatMap(([, lines]) =>
        lines.split(';').map((line) => {
          const colon = line.indexOf(':')
          return [line.slice(0, colon), line.slice(colon + 1).trim()]
        }),
      ),
    ),
)

const withDefaults = (code) =>
  code.replace(/var\((--van-[\w-]+)\)/g, (all, name) =>
    defaults.has(name) ? `var(${name}, ${withDefaults(defaults.get(name))})` : all,
  )

/**
 * The styles of a control come with the first page that shows it. They must not touch what is already drawn: a variable
 * set on the root, or a new font, would make the browser lay out every open page again. So the defaults stand where
 * they are used, and the icon font in the theme: as a file of its own, because the content policy blocks it as text.
 *
 * @type {import('vite').Plugin}
 */
export const vantStyles = {
  name: 'vant-styles',
  enforce: 'pre',
  transform(code, id) {
    if (!/\.css($|\?)|type=style/.test(id) || id.includes('vant/es/style/')) return
    const quiet = withDefaults(id.includes('node_modules/vant/') ? code.replace(DEFAULTS, '') : code)
    if (!id.includes('vant/es/icon/index.css')) return quiet
    return (
      quiet
        // Signs are no part of a control's name; Safari before 17.4 draws only those that don't say so.
        .replace(/content:("\\\w+")/g, 'content:$1;content:$1/""')
        .replace(/@font-face\{[^}]*?url\(data:font[^,]*,([^)]+)\)[^}]*\}/, (_all, base64) => {
          const content = Buffer.from(base64, 'base64')
          if (!existsSync(font) || !readFileSync(font).equals(content)) writeFileSync(font, content)
          return ''
        })
    )
  },
}
