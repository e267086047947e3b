// Draws the airline logos that the stand-in gateway serves: node scripts/airline-signs.mjs
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { domesticAirlines, foreignAirlines } from '../gateway/resources/catalogue.ts';
import { findBrowser } from './browser.mjs';

const folder = join(import.meta.dirname, '../gateway/flight/airline-signs');
const colours = ['#c8102e', '#1d5fbf', '#0a7d5a', '#b45f06', '#6a3fa0', '#00758f', '#9c2f5f'];

mkdirSync(folder, { recursive: true });
const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({ viewport: { width: 64, height: 64 } });
for (const { code } of [...domesticAirlines, ...foreignAirlines]) {
  const colour = colours[(code.charCodeAt(0) * 7 + code.charCodeAt(1)) % colours.length];
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>
    <svg width="64" viewBox="0 0 32 32"><circle cx="16" cy="16" r="16" fill="${colour}"/>
    <text x="16" y="21" fill="#fff" font-family="sans-serif" font-size="14" font-weight="700"
      text-anchor="middle">${code}</text></svg>`);
  writeFileSync(join(folder, `${code}.png`), await page.screenshot({ omitBackground: true }));
}
await browser.close();
