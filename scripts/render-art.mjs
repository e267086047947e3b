// Renders the drawings of art/ to the pictures that the app shows: node scripts/render-art.mjs [PART OF THE NAME]
import { mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { chromium } from 'playwright-core';
import { findBrowser } from './browser.mjs';

const root = join(import.meta.dirname, '..');
// `ErrorStatusComponent` shows its drawings 180 px wide. Sharp screens need three times as many pixels, 540,
// and its drawings are 240 px wide: 540 / 240 = 2.25. Most other drawings have another width.
const scale = 2.25;

const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({ deviceScaleFactor: scale });
for (const file of readdirSync(join(root, 'art'), { recursive: true }).filter(
  name => name.endsWith('.svg') && name.includes(process.argv[2] ?? ''),
)) {
  const drawing = readFileSync(join(root, 'art', file), 'utf8');
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${drawing}`);
  const target = join(root, 'src/assets', file.replace(/svg$/, 'png'));
  mkdirSync(dirname(target), { recursive: true });
  writeFileSync(target, await page.locator('svg').screenshot({ omitBackground: true }));
}
await browser.close();
