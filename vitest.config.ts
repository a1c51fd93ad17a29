import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  plugins: [vue()],
  test: { environment: 'happy-dom', setupFiles: 'src/testing_dom.ts', include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'], css: false },
})
