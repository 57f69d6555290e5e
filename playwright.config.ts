import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: 'e2e',
  timeout: 180_000,
  expect: { timeout: 20_000 },
  fullyParallel: true,
  workers: 4,
  // Journeys play in real time. One that needs its second try is named in the output of `npm test`.
  retries: process.env.CI ? 1 : 0,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  outputDir: 'test-results/journeys',
  // The longest go first, so that nobody waits for them at the end.
  projects: [
    { name: 'week', testMatch: 'week.spec.ts' },
    // The phone's own app, without a browser: `e2e/android/Phone.ts` says how.
    { name: 'android', testDir: 'e2e/android' },
    { name: 'journeys', testIgnore: ['week.spec.ts', 'android/**'] },
  ],
  use: {
    actionTimeout: 20_000,
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'en-US',
    launchOptions: { executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' },
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
  },
});
