// Renders docs/app-screens.png, the picture of the README: npx node scripts/render-screens.mjs
import { execSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { start } from '../gateway/server.ts';
import { Gateway, front, moveTo, openHome, separateSingleTaps, settled } from '../journeys/app.ts';
import { addColleague, searchFlights, total } from '../journeys/flights.ts';
import { findBrowser } from './browser.mjs';

const root = join(import.meta.dirname, '..');
const employee = 'emp-lin-haiyue';
// A round trip of three colleagues to 成都, with tickets.
const order = '260100815';

execSync('npx ng build', { cwd: root, stdio: 'inherit' });
const { address, stop } = await start(join(root, 'dist/app'), 0);
const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({
  baseURL: address,
  viewport: { width: 375, height: 812 },
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
  // The home page then doesn't change its banner.
  reducedMotion: 'reduce',
});
await page.addInitScript(separateSingleTaps);

const screens = [];
/** Takes the next screen. `text` must appear last on it. */
async function take(text) {
  await front(page).getByText(text).first().waitFor();
  await settled(page);
  await page.waitForTimeout(1000);
  screens.push((await page.screenshot({ animations: 'disabled' })).toString('base64'));
}

await openHome(page, employee);
await take('待您处理');
// The list keeps a blank line for travel notices if the flights load first.
await new Gateway(page).next({ path: 'searchFlights', delay: 1000 });
await searchFlights(page, employee, '上海', '成都');
// The planes' names load after the flights.
await take(/\([大中小]\)/);
await front(page).locator('app-flight-list-item').nth(1).click();
await front(page).getByRole('button', { name: '预订' }).nth(1).click();
await addColleague(page, '林知远');
await total(page);
await take('去付款');
await moveTo(page, `/tabs/tmc/orders/flight-detail/${order}`);
await take('已出票');

// The picture is twice as wide as the README shows it, so that it is sharp on screens with many pixels.
await page.setViewportSize({ width: 1660, height: 814 });
await page.setContent(`
  <style>
    body { display: flex; justify-content: space-between; align-items: start; margin: 0; padding: 1px }
    img { border-radius: 32px; outline: 1px solid #8f959e }
  </style>
  ${screens.map(screen => `<img src="data:image/png;base64,${screen}">`).join('')}`);
writeFileSync(
  join(root, 'docs/app-screens.png'),
  await page.locator('body').screenshot({ omitBackground: true }),
);
await browser.close();
stop();
