import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import vue from '@vitejs/plugin-vue'
import { defineConfig, type Plugin } from 'vite'
import { firstCode } from './tools/first_code.js'
import { oddIds, pagePaths } from './tools/page_paths.js'

const kebab = (name: string) => name.replace(/\B[A-Z]/g, (letter) => `-${letter}`).toLowerCase()

/** `import { Cell } from 'vant'` brings that one control with its styles, so that a screen loads only what it shows. */
const vantParts: Plugin = {
  name: 'vant-parts',
  enforce: 'post',
  transform(code, id) {
    if (id.includes('node_modules') || !code.includes('vant')) return
    return code.replace(/import\s*\{([^}]+)\}\s*from\s*["']vant["'];?/g, (_all, names: string) =>
      names
        .split(',')
        .map((name) => name.trim())
        .filter(Boolean)
        .map(
          (name) =>
            `import { ${name} } from 'vant/es/${kebab(name)}/index.mjs';import 'vant/es/${kebab(name)}/style/index.mjs';`,
        )
        .join(''),
    )
  },
}

/**
 * The icon font as a file of its own: as text in the styles it would hold up the first paint, and the content policy
 * blocks it. Its signs are no part of a control's name; Safari before 17.4 draws only those that don't say so.
 */
const font = 'src/ui/look/vant-icon.woff2'
const vantIcons: Plugin = {
  name: 'vant-icons',
  enforce: 'pre',
  transform(code, id) {
    if (!id.includes('vant/es/icon/index.css')) return
    const silent = code.replace(/content:("\\\w+")/g, 'content:$1;content:$1/""')
    return silent.replace(
      /url\(data:font[^,]*,([^)]+)\)( format\("woff2"\)),url\([^)]+\) format\("woff"\)/,
      (_all, base64, format) => {
        const content = Buffer.from(base64, 'base64')
        if (!existsSync(font) || !readFileSync(font).equals(content)) writeFileSync(font, content)
        return `url(/${font})${format}`
      },
    )
  },
}

export default defineConfig({
  base: './',
  plugins: [vue(), vantParts, vantIcons, pagePaths, oddIds, firstCode],
  define: { __VUE_OPTIONS_API__: false }, // all components use setup
  worker: { format: 'es' },
  build: { target: 'es2023', assetsInlineLimit: 0, modulePreload: { polyfill: false }, chunkSizeWarningLimit: 900 },
})
