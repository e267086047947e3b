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

const build = run('build', 'ng', 'build');
const unitTests = run('unit tests', 'ng', 'test');
const gatewayTests = run(
  'tests of gateway and scripts',
  'node',
  '--test',
  'gateway/**/*.test.ts',
  'scripts/*.test.mjs',
);
const checks = await Promise.all([
  run('formatting', 'prettier', '--check', '--log-level=warn', '.'),
  run('lint', 'eslint', '.', '--max-warnings=0'),
  run('types of gateway and journeys', 'tsc', '-p', 'tsconfig.node.json'),
  unitTests,
  gatewayTests,
  build,
  run('build for phones', 'ng', 'build', '-c', 'production,android', '--output-path=dist/phone'),
]);
const journeyRuns = [];
if ((await build).passed) {
  const journeys = ['playwright', 'test', '--config=journeys/playwright.config.ts'];
  journeyRuns.push(await run('journeys', ...journeys));
  // A booking, a payment and a refund of each product once more, with 0, "" and the like for fields that a record
  // doesn't have.
  env.ABSENT_FIELDS = 'defaults';
  const options = ['--grep=@defaults', '--output=test-results/defaults'];
  journeyRuns.push(await run('journeys with default values', ...journeys, ...options));
}
checks.push(...journeyRuns);

const units = (await unitTests).output;
const gateway = (await gatewayTests).output;
const count = (text, pattern) => Number(pattern.exec(text)?.[1] ?? 0);
// Passed in the second try only: worth a look, so they are named.
const flaky = /^ +(\d+) flaky\n(?: {4}.*\n)+/m;
let passed = count(units, /Tests .*?(\d+) passed/) + count(gateway, /\bpass (\d+)/);
let failed = count(units, /Tests .*?(\d+) failed/) + count(gateway, /\bfail (\d+)/);
for (const { output } of journeyRuns) {
  if (flaky.test(output)) console.log(flaky.exec(output)[0]);
  passed += count(output, /(\d+) passed/) + count(output, flaky);
  failed += count(output, /(\d+) failed/);
}
console.log(`${passed} passed, ${failed} failed`);
process.exitCode = checks.every(check => check.passed) && passed > 0 ? 0 : 1;
