/*
 * Sets up how Vite builds the app. `vantParts` runs late, when components are already compiled to
 * plain imports, and the styles that it adds to them then pass through `vantStyles` as modules of
 * their own.
 */
import vue from '@vitejs/plugin-vue'
import { defineConfig, type Plugin } from 'vite'
import { firstCode } from './tools/first_code.js'
import { lateCode } from './tools/late_code.js'
import { oddIds, pagePaths } from './tools/page_paths.js'
import { vantStyles } from './tools/vant_styles.js'

/**
 * `\B` spares the first letter: `SwipeCell` becomes `swipe-cell`, the name of its folder in Vant.
 */
const kebab = (name: string) => name.replace(/\B[A-Z]/g, (letter) => `-${letter}`).toLowerCase()

/** `import { Cell } from 'vant'` brings that one control with its styles, so that a screen loads only what it shows. */
const vantParts: Plugin = {
  name: 'vant-parts',
  enforce: 'post',
  transform(code, id) {
    if (id.includes('node_modules') || !code.includes('vant')) return
    // Every name becomes part of a path, so it must be a plain one, without `as`. The filter drops
    // the empty name after a trailing comma.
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

export default defineConfig({
  base: './',
  plugins: [vue(), vantParts, vantStyles, pagePaths, oddIds, firstCode, lateCode],
  define: { __VUE_OPTIONS_API__: false }, // all components use setup
  worker: { format: 'es' },
  build: { target: 'es2023', assetsInlineLimit: 0, modulePreload: { polyfill: false }, chunkSizeWarningLimit: 900 },
})
