import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { oddIds, pagePaths } from './tools/page_paths.js'

export default defineConfig({
  plugins: [vue(), pagePaths, oddIds],
  test: {
    env: { NODE_ENV: 'development' }, // in "test", vant gives all fields the same id, and so the label of the first
    environment: 'happy-dom',
    testTimeout: 60_000,
    globalSetup: 'sandbox/changes_for_tests.ts',
    setupFiles: ['src/testing_dom.ts', 'src/testing_time.ts'],
    include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts', 'tools/*.test.js'],
    css: false,
  },
})
