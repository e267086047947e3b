// Runs all checks, in parallel where possible, and prints how many tests passed and failed.
import { spawn } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { stripVTControlCharacters } from 'node:util';
import { findBrowser } from './browser.mjs';
import { freePort } from './free-port.mjs';

const env = {
  ...process.env,
  CI: 'true',
  CHROMIUM_PATH: findBrowser(),
  PORT: process.env.PORT || (await freePort()),
};

const logs = 'tmp/logs';
mkdirSync(logs, { recursive: true });

/**
 * Returns the part of a test run's output that describes the failures. Formatting, lint and type checks print
 * nothing but failures, so their output stays whole.
 */
function failuresIn(output) {
  const start = output.search(/^.*(Failed (Tests|Suites) \d+|Unhandled Errors|failing tests:)/m);
  return output
    .slice(Math.max(0, start))
    .split('\n')
    .filter(line => !/^\[\d+\/\d+\]|^\s+(at|❯) .*(node_modules|node:internal)/.test(line))
    .join('\n')
    .replace(/\n{3,}/g, '\n\n');
}

function run(name, command, ...args) {
  const started = Date.now();
  return new Promise(done => {
    const child = spawn(command, args, { env, shell: process.platform === 'win32' });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', text => (output += text));
    }
    // The browser tests take about ten minutes. They print a line for each test, which begins with "[12/345]".
    const progress = setInterval(() => {
      const last = [...output.matchAll(/^\[(\d+)\/(\d+)\]/gm)].at(-1);
      if (last) console.log(`       ${name}: ${last[1]} of ${last[2]} started`);
    }, 60_000);
    child.on('close', code => {
      clearInterval(progress);
      output = stripVTControlCharacters(output);
      const passed = code === 0;
      console.log(`${passed ? 'ok    ' : 'FAILED'} ${name} (${Math.round((Date.now() - started) / 1000)} s)`);
      if (!passed) {
        const log = `${logs}/${name.replaceAll(' ', '-')}.log`;
        writeFileSync(log, output);
        console.log(`${failuresIn(output)}\nThe whole output is in ${log}.`);
      }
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
  run('build for phones', 'ng', 'build', '-c', 'production,android'),
]);
const journeyRuns = [];
if ((await build).passed) {
  const journeys = ['playwright', 'test', '--config=journeys/playwright.config.ts'];
  journeyRuns.push(await run('journeys', ...journeys));
  // Runs the browser tests marked @defaults again, now with a gateway that sends 0, "" and the like for
  // fields that a record doesn't have.
  env.ABSENT_FIELDS = 'defaults';
  const options = ['--grep=@defaults', '--output=test-results/defaults'];
  journeyRuns.push(await run('journeys with default values', ...journeys, ...options));
}
checks.push(...journeyRuns);

const units = (await unitTests).output;
const gateway = (await gatewayTests).output;
const count = (text, pattern) => Number(pattern.exec(text)?.[1] ?? 0);
// Print the titles of flaky tests, which passed only when they were repeated.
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
