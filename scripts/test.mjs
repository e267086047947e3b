// Runs every check side by side where it can, and closes with the counts of tests.
import { spawn } from 'node:child_process';
import { findBrowser } from './browser.mjs';
import { freePort } from './free-port.mjs';

const env = {
  ...process.env,
  CI: 'true',
  CHROMIUM_PATH: findBrowser(),
  PORT: process.env.PORT || (await freePort()),
  FORCE_COLOR: '0',
};

function run(name, command, ...args) {
  const started = Date.now();
  return new Promise(done => {
    const child = spawn(command, args, { env, shell: process.platform === 'win32' });
    let output = '';
    child.stdout.on('data', data => (output += data));
    child.stderr.on('data', data => (output += data));
    child.on('close', code => {
      const passed = code === 0;
      console.log(`${passed ? 'ok    ' : 'FAILED'} ${name} (${Math.round((Date.now() - started) / 1000)} s)`);
      if (!passed) console.log(output);
      done({ passed, output });
    });
  });
}

const build = run('build', 'ng', 'run', 'app:bundle');
const checks = await Promise.all([
  run('lint', 'eslint', '.', '--max-warnings=0'),
  run('types of gateway and journeys', 'tsc', '-p', 'tsconfig.node.json'),
  run('unit tests', 'ng', 'test'),
  run('tests of the gateway', 'node', '--test', 'gateway/*.test.ts'),
  build,
]);
const [, , units, gateway, built] = checks;
if (built.passed)
  checks.push(await run('journeys', 'playwright', 'test', '--config=journeys/playwright.config.ts'));

const count = (text, pattern) => Number(pattern.exec(text)?.[1] ?? 0);
const journeys = checks[5]?.output ?? '';
// Passed in the second try only: worth a look, so they are named.
const flaky = /^ +(\d+) flaky\n(?: {4}.*\n)+/m;
if (flaky.test(journeys)) console.log(flaky.exec(journeys)[0]);
const passed =
  count(units.output, /Tests .*?(\d+) passed/) +
  count(gateway.output, /\bpass (\d+)/) +
  count(journeys, /(\d+) passed/) +
  count(journeys, flaky);
const failed =
  count(units.output, /Tests .*?(\d+) failed/) +
  count(gateway.output, /\bfail (\d+)/) +
  count(journeys, /(\d+) failed/);
console.log(`${passed} passed, ${failed} failed`);
process.exitCode = checks.every(check => check.passed) && passed > 0 ? 0 : 1;
