// Entry of the npm scripts: sets up what is missing, then runs with the Node that the project pins.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { createHash } from 'node:crypto';
import { delimiter, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);
const env = {
  ...process.env,
  PATH: resolve('node_modules/.bin') + delimiter + process.env.PATH,
  NG_CLI_ANALYTICS: 'false',
};

function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, {
    stdio: 'inherit',
    env,
    shell: process.platform === 'win32',
    ...options,
  });
  if (status !== 0) process.exit(status ?? 1);
}

const lock = createHash('sha1').update(readFileSync('package-lock.json')).digest('hex');
const mark = 'node_modules/.installed';
if (!existsSync(mark) || readFileSync(mark, 'utf8') !== lock) {
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  writeFileSync(mark, lock);
}

const tasks = {
  start() {
    run('ng', ['run', 'app:bundle']);
    run('node', ['gateway/main.ts']);
  },
  dev() {
    const gateway = spawn('node', ['--watch', 'gateway/main.ts'], { stdio: 'inherit', env });
    process.on('exit', () => gateway.kill());
    run('ng', ['serve', '--open=false']);
  },
  test() {
    run('node', ['scripts/test.mjs']);
  },
};
tasks[process.argv[2]]();
