import { defineConfig } from '@playwright/test'
import { chromiumSandbox, findChromium } from './tools/chromium.js'

/** Long ways through the app, on a phone's screen, each with a server of its own. */
export default defineConfig({
  testDir: 'journeys',
  globalSetup: './journeys/build.ts',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  timeout: 180_000,
  expect: { timeout: 10_000 },
  use: {
    actionTimeout: 10_000,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findChromium(), chromiumSandbox },
  },
})
