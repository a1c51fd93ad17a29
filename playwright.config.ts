import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { chromiumSandbox, findChromium } from './tools/chromium.js'

/** Long ways through the app, on a phone's screen, each with a server of its own. */
export default defineConfig({
  testDir: 'journeys',
  globalSetup: './journeys/build.ts',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // A journey mostly waits: one more than there are processors keeps them at work.
  workers: Math.min(availableParallelism() + 1, 8),
  // They only end what hangs, on a busy machine, too. How fast the app is, the bench measures.
  timeout: 900_000,
  expect: { timeout: 60_000 },
  use: {
    actionTimeout: 60_000,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findChromium(), chromiumSandbox },
  },
})
