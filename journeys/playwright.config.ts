import { defineConfig } from '@playwright/test';

const port = Number(process.env['PORT'] ?? 8177);

export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  outputDir: '../test-results',
  fullyParallel: true,
  workers: '100%',
  // On a busy machine a browser can fail once; a test that fails twice has found a fault.
  retries: 1,
  // High limits, for slow machines. Only failing tests wait that long.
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
        // Without this flag, a browser with a visible window handles the swipe back itself.
        '--disable-features=OverscrollHistoryNavigation',
        // Optimised code and separate processes cost more time than they save in these short tests.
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
    // With `ABSENT_FIELDS=null`, the gateway sends null for missing fields and for most that are `false`, `0`,
    // `""` or `[]`. The app fails most easily with such responses. gateway/server.ts explains the other values.
    env: { PORT: String(port), ABSENT_FIELDS: process.env['ABSENT_FIELDS'] ?? 'null' },
    reuseExistingServer: false,
  },
});
