import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { changingCalls } from './tools/changing_calls.js'
import { oddIds, pagePaths } from './tools/page_paths.js'

export default defineConfig({
  plugins: [vue(), pagePaths, oddIds, changingCalls],
  test: {
    environment: 'happy-dom',
    testTimeout: 60_000,
    setupFiles: ['src/testing_dom.ts', 'src/testing_time.ts'],
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
    css: false,
  },
})
