// Builds a release, and puts it into the folder "releases". docs/releasing.md says how to publish it.
//   npm run release web|android|ios [staging]
import { spawnSync } from 'node:child_process';
import { sign } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readFileSync,
  readdirSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { zipSync } from 'fflate';
import { checkCommit, checkExamples, checkKey, keyFile, stop } from './release-checks.mjs';

/** The `webDir` of Capacitor. It exists only during a release, so that no old build gets into a shell. */
const build = 'dist/release';
const [platform, server, ...more] = process.argv.slice(2);
const isLive = !server;
const readJson = file => JSON.parse(readFileSync(file, 'utf8'));
const writeJson = (file, content) => writeFileSync(file, `${JSON.stringify(content, null, 2)}\n`);
const { version } = readJson('package.json');
const folder = `releases/${isLive ? `v${version}` : 'staging'}`;

const filesIn = directory =>
  readdirSync(directory, { recursive: true }).filter(name => statSync(join(directory, name)).isFile());

function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' });
  if (status !== 0) stop(`This command has failed: ${[command, ...args].join(' ')}`);
}

function checkLiveRelease() {
  const reasons = [checkExamples(), platform !== 'web' && checkKey()].filter(Boolean);
  if (reasons.length) stop(...reasons);
  const reason = checkCommit(version);
  if (reason) stop(reason);
}

function buildApp() {
  run('ng', 'build', '-c', ['production', platform, isLive ? [] : 'staging', 'release'].flat().join());
  // The maps contain the source of the app.
  for (const name of filesIn(build).filter(file => file.endsWith('.map'))) {
    const map = join(folder, 'maps', name);
    mkdirSync(dirname(map), { recursive: true });
    renameSync(join(build, name), map);
  }
}

/** Writes the release name and the address of the update server into the build. */
function setUpHotUpdates() {
  const config = readJson(`${build}/chcp.json`);
  config.content_url = new URL(platform, config.content_url).href;
  const [date, time] = new Date().toISOString().slice(0, 19).split('T');
  // Phones install only greater names, so test builds never install the live app.
  config.release = isLive ? `${date.replaceAll('-', '.')}-${time.replaceAll(':', '.')}` : '9999';
  writeJson(`${build}/chcp.json`, config);
  return config;
}

function fillShell() {
  const isNew = !existsSync(platform);
  const copy = { android: 'android/app/src/main/assets/public', ios: 'ios/App/App/public' }[platform];
  // After an error, the operator must not build an app with other content, or take a new shell for a finished one.
  process.on('exit', code => code && rmSync(isNew ? platform : copy, { recursive: true, force: true }));
  if (isNew) run('cap', 'add', platform, ...(platform === 'ios' ? ['--packagemanager', 'CocoaPods'] : []));
  else run('cap', 'sync', platform);
  // Capacitor ends without an error even if it couldn't copy the files.
  const isCopied = name =>
    existsSync(join(copy, name)) && readFileSync(join(copy, name)).equals(readFileSync(join(build, name)));
  if (!filesIn(build).every(isCopied)) stop(`Capacitor has said above why it hasn't filled ${copy}.`);
  run('node', 'scripts/shells.mjs', platform, ...(isLive ? [] : [server]));
  return isNew;
}

function packHotUpdate(config) {
  const files = filesIn(build).map(name => [name.replaceAll('\\', '/'), readFileSync(join(build, name))]);
  const zip = zipSync(Object.fromEntries(files));
  const update = join(folder, platform);
  rmSync(update, { recursive: true, force: true });
  mkdirSync(update, { recursive: true });
  writeFileSync(join(update, `${config.release}.zip`), zip);
  const signature = sign('sha256', zip, readFileSync(keyFile)).toString('base64');
  writeJson(join(update, 'chcp.json'), { ...config, signature });
}

if (
  !['web', 'android', 'ios'].includes(platform) ||
  ![undefined, 'staging'].includes(server) ||
  more.length
) {
  stop('Write "npm run release" and web, android or ios. For the test server, add staging.');
}
if (isLive) checkLiveRelease();
process.on('exit', () => rmSync(build, { recursive: true, force: true }));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));
buildApp();
const results = [];
if (platform === 'web') {
  rmSync(join(folder, 'web'), { recursive: true, force: true });
  renameSync(build, join(folder, 'web'));
  results.push(`${folder}/web has the files for the ${isLive ? '' : 'test '}web server.`);
} else {
  const config = setUpHotUpdates();
  const isNew = fillShell();
  results.push(`The shell in ${platform} has version ${version}. Open it with \`npx cap open ${platform}\`.`);
  if (isNew) {
    results.push(
      `This shell is new: it lacks the icons, the signature and the declarations of an older one. If there is one, replace the folder ${platform} with a clone of it, and start again.`,
    );
  }
  if (isLive) {
    packHotUpdate(config);
    results.push(`${folder}/${platform} has the hot update.`);
  } else {
    results.push(
      `This is a test build: never send it to an app store. Before the next live version, run "npm run release ${platform}".`,
    );
  }
}
console.log(`\n${results.join('\n')}`);
