// Runs the npm scripts with the Node version that the project pins, and installs missing packages first.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, resolve } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { freePort } from './free-port.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);
const env = {
  ...process.env,
  PATH: resolve('node_modules/.bin') + delimiter + process.env.PATH,
  NG_CLI_ANALYTICS: 'false',
};

const running = new Set();

function start(command, args, more = {}, stdio = 'inherit') {
  const child = spawn(command, args, {
    stdio,
    env: { ...env, ...more },
    shell: process.platform === 'win32',
  });
  running.add(child);
  child.on('exit', () => running.delete(child));
  return child;
}

async function run(command, args, more) {
  const [code] = await once(start(command, args, more), 'exit');
  if (code !== 0) process.exit(code ?? 1);
}

/** Runs a command, and prints its output only if it fails. */
async function runQuietly(command, args) {
  const child = start(command, args, {}, ['inherit', 'pipe', 'pipe']);
  const output = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', part => output.push(part));
  const [code] = await once(child, 'close');
  if (code === 0) return;
  writeFileSync(2, Buffer.concat(output));
  process.exit(code ?? 1);
}

/** Waits until a server responds. */
async function responds(address) {
  while (!(await fetch(address).catch(() => undefined))) await setTimeout(500);
}

// When this script is stopped, also stop the build and the server that it has started.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
process.on('exit', () => running.forEach(child => child.kill()));
// If npm is killed, this script gets another parent process and exits, too.
const parent = process.ppid;
setInterval(() => process.ppid !== parent && process.exit(1), 1000).unref();

const packagesIn = lockFile => JSON.parse(readFileSync(lockFile, 'utf8')).packages;

/** Compares package-lock.json with the list of packages that npm writes after each installation. */
function isInstalled() {
  const list = 'node_modules/.package-lock.json';
  if (!existsSync(list)) return false;
  const installed = packagesIn(list);
  const needed = packagesIn('package-lock.json');
  // The app itself, whose version `npm version` changes.
  delete needed[''];
  return Object.keys({ ...needed, ...installed }).every(
    path =>
      installed[path]?.version === needed[path]?.version ||
      // npm leaves out optional packages for other systems.
      (!installed[path] && needed[path].optional),
  );
}

if (!isInstalled()) {
  console.log('Installing new packages. This takes a minute or two.');
  await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
}

const tasks = {
  async start() {
    console.log('Building the app. This takes about a minute.');
    await runQuietly('ng', ['build']);
    await run('node', ['gateway/main.ts'], { PORT: env.PORT || (await freePort(8100)) });
  },
  async dev() {
    const port = await freePort(8100);
    const appPort = await freePort(4200);
    const serve = ['serve', '--open=false', `--port=${appPort}`];
    run('ng', serve, { GATEWAY_PORT: port }).then(() => process.exit());
    // The gateway starts after the first build, so that the address and the accounts stand below its output.
    const appAddress = `http://localhost:${appPort}/`;
    await responds(appAddress);
    const watch = ['--watch', '--watch-preserve-output'];
    start('node', [...watch, 'gateway/main.ts'], { PORT: port, APP_ADDRESS: appAddress });
  },
  async test() {
    await run('node', ['scripts/test.mjs']);
  },
  async release() {
    await run('node', ['scripts/release.mjs', ...process.argv.slice(3)]);
  },
};
await tasks[process.argv[2]]();
