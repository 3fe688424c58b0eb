import { defineConfig } from '@playwright/test';
import { findChromium, findFullChromium } from './scripts/chromium.mjs';

const launch = (executablePath = '') => ({
  launchOptions: {
    executablePath,
    args: [
      '--disable-quic',
      '--no-first-run',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
    ],
  },
});

export default defineConfig({
  testDir: '.',
  testMatch: '**/*.spec.ts',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: process.env.CI ? 6 : undefined,
  // Busy machines are slow.
  timeout: 120_000,
  expect: { timeout: 30_000 },
  reporter: [['list'], ['json', { outputFile: 'test-results/browser.json' }]],
  use: {
    locale: 'en-GB',
    timezoneId: 'Asia/Dhaka',
    viewport: { width: 1440, height: 900 },
    trace: 'on-first-retry',
  },
  projects: [
    { name: 'pages', grepInvert: /@push/, use: launch(findChromium()) },
    { name: 'push', grep: /@push/, use: launch(findFullChromium()) },
  ],
});
