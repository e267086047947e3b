import { defineConfig } from '@playwright/test';

const port = Number(process.env['PORT'] ?? 8177);

export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  outputDir: '../test-results',
  fullyParallel: true,
  workers: '100%',
  // A busy machine can upset a browser once; what fails twice is a fault.
  retries: 1,
  // Only a failing test ever waits this long, or one on a machine with much else to do.
  timeout: 120_000,
  expect: { timeout: 40_000 },
  reporter: 'line',
  use: {
    baseURL: `http://127.0.0.1:${port}`,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: process.env['CHROMIUM_PATH'] ?? '/usr/bin/chromium',
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--disable-quic',
        // A browser with windows would take the app's swipe for its own.
        '--disable-features=OverscrollHistoryNavigation',
        // Pages live too briefly for optimised code to pay, and processes of their own cost more than they shield.
        '--js-flags=--no-opt,--no-maglev',
        '--in-process-gpu',
        '--enable-features=NetworkServiceInProcess2',
      ],
    },
  },
  webServer: {
    command: 'node gateway/main.ts',
    cwd: '..',
    url: `http://127.0.0.1:${port}/`,
    // Gateways differ in how they write absent fields and flags: the app has to stand the hardest way. `ABSENT_FIELDS=null`
    // keeps the flags, `defaults` sends 0, "" or the like instead, and an empty value has answers written as the records are.
    env: { PORT: String(port), ABSENT_FIELDS: process.env['ABSENT_FIELDS'] ?? 'false' },
    reuseExistingServer: false,
  },
});
