// Builds a release, and puts it into the folder "releases". docs/releasing.md says how to publish it.
//   npm run release web|android|ios [staging]
import { spawnSync } from 'node:child_process';
import { sign } from 'node:crypto';
import {
  cpSync,
  existsSync,
  mkdirSync,
  readFileSync,
  readdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { zipSync } from 'fflate';
import {
  checkCommit,
  checkExamples,
  checkKey,
  checkRemote,
  checkServerName,
  keyFile,
  stopFor,
} from './release-checks.mjs';

/** The `webDir` of Capacitor. It exists only during a release, so that no old build gets into a shell. */
const build = 'dist/release';
const [platform, server, ...more] = process.argv.slice(2);
const isLive = !server;
const isPhone = platform !== 'web';
const readJson = file => JSON.parse(readFileSync(file, 'utf8'));
const writeJson = (file, content) => writeFileSync(file, `${JSON.stringify(content, null, 2)}\n`);
const { version } = readJson('package.json');
const folder = `releases/${isLive ? `v${version}` : 'staging'}`;

const filesIn = directory =>
  readdirSync(directory, { recursive: true }).filter(name => statSync(join(directory, name)).isFile());

function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' });
  stopFor(status !== 0 && `This command has failed: ${[command, ...args].join(' ')}`);
}

function buildApp() {
  run('ng', 'build', '-c', ['production', platform, isLive ? [] : 'staging', 'release'].flat().join());
  // The maps contain the source of the app.
  for (const name of filesIn(build).filter(file => file.endsWith('.map'))) {
    const map = join(folder, 'maps', name);
    mkdirSync(dirname(map), { recursive: true });
    cpSync(join(build, name), map);
    rmSync(join(build, name));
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
  stopFor(!filesIn(build).every(isCopied) && `Capacitor has said above why it hasn't filled ${copy}.`);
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

const isKnown = ['web', 'android', 'ios'].includes(platform) && [undefined, 'staging'].includes(server);
stopFor(
  (!isKnown || more.length) &&
    'Write "npm run release" and web, android or ios. For the test server, add staging.',
);
if (isLive) {
  stopFor(checkExamples(), isPhone && checkKey());
  stopFor(checkCommit(version));
  stopFor(checkRemote(version));
} else {
  stopFor(isPhone && checkServerName());
}
stopFor(existsSync(build) && `Another release is running. If not, delete the folder ${build}.`);
mkdirSync(build, { recursive: true });
process.on('exit', () => rmSync(build, { recursive: true, force: true }));
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));

buildApp();
const config = isPhone && setUpHotUpdates();
const isNewShell = isPhone && fillShell();
// The files may have changed during the build.
if (isLive) stopFor(checkCommit(version));
const results = [];
if (isPhone) {
  results.push(`The shell in ${platform} has version ${version}. Open it with \`npx cap open ${platform}\`.`);
} else {
  rmSync(`${folder}/web`, { recursive: true, force: true });
  cpSync(build, `${folder}/web`, { recursive: true });
  results.push(`${folder}/web has the files for the ${isLive ? '' : 'test '}web server.`);
}
if (isNewShell) {
  results.push(
    `This shell is new: it lacks the icons, the signature and the declarations of an older one. If there is one, replace the folder ${platform} with a clone of it, and start again.`,
  );
}
if (isPhone && isLive) {
  packHotUpdate(config);
  results.push(`${folder}/${platform} has the hot update.`);
}
if (isPhone && !isLive) {
  results.push(
    `This is a test build: never send it to an app store. Before the next live version, run \`npm run release ${platform}\`.`,
  );
}
console.log(`\n${results.join('\n')}`);
