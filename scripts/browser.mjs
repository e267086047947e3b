import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

// The browser without a user interface needs half the processor time, so the browser tests finish earlier.
const light = 'chromium-headless-shell';
const names = [light, 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

function find() {
  const folders = process.env.PATH.split(delimiter);
  return [...names.flatMap(name => folders.map(folder => join(folder, name))), ...elsewhere].find(existsSync);
}
const isLight = path => path?.endsWith(light);

/**
 * Returns the path of the browser for the tests. If `chromium-headless-shell` is missing, the function first
 * installs it, but only for the user root on Debian or Ubuntu.
 */
export function findBrowser() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  let found = find();
  if (!isLight(found) && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing a browser for the tests and a Chinese font...');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    const install = (...packages) =>
      spawnSync('apt-get', ['install', '-y', '-qq', ...packages], { env, stdio: 'ignore' });
    spawnSync('apt-get', ['update', '-qq'], { env, stdio: 'ignore' });
    install('fonts-noto-cjk');
    install(light);
    found = find();
    // Some releases of Debian and Ubuntu don't have the package `chromium-headless-shell`.
    if (!found) install('chromium');
    found ??= find();
  }
  if (found) return found;
  console.error('The browser tests need Chromium or Chrome: install it, or name it in CHROMIUM_PATH.');
  process.exit(1);
}
