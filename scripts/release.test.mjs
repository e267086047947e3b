/*
 * Runs scripts/release.mjs as a child process in small throwaway git projects, and checks its
 * messages and the files that it leaves. A test gets its project from `makeServer`, or from
 * `makeReadyProject`, which builds on it. Both give it a temporary folder with a bare repository,
 * a clone and a fake `ng`. The functions of the clone then write, commit, tag, push and release,
 * and their order matters, since the script's answer depends on the state of git. The clones link
 * to the real node_modules, so the packages must be installed.
 */
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { createPublicKey, generateKeyPairSync, verify } from 'node:crypto';
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { devNull, tmpdir } from 'node:os';
import { delimiter, dirname, join } from 'node:path';
import { test } from 'node:test';
import { strFromU8, unzipSync } from 'fflate';

const root = join(import.meta.dirname, '..');
/**
 * `error` is set only if git couldn't be started. The text is then the reason for skipping;
 * otherwise `skip` is undefined and the tests run.
 */
const options = { skip: spawnSync('git', ['--version']).error && 'A live release needs git.' };

/** Replaces the command `ng`, and writes a small build. */
const fakeBuild = `const { mkdirSync, writeFileSync } = require('node:fs');
mkdirSync('dist/release/assets', { recursive: true });
const files = {
  'index.html': process.argv.slice(2).join(' '),
  'main.js.map': 'source',
  'assets/名.svg': 'picture',
  'chcp.json': '{"content_url":"https://update.example/android","release":"2024"}',
};
for (const [name, text] of Object.entries(files)) writeFileSync('dist/release/' + name, text);
`;

/** Makes a folder with a server for git, and a small project in it that has never been released. */
function makeServer(context) {
  const folder = mkdtempSync(join(tmpdir(), 'release-'));
  // This also runs after a failed test. It removes the links to node_modules, but not the packages
  // behind them.
  context.after(() => rmSync(folder, { recursive: true }));
  const write = (path, text, mode) => {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), text, { mode });
  };
  // The fake build writes its own arguments into index.html, so a test can read there which
  // configurations the script has asked for. Its chcp.json names android for each platform, and
  // its source map must not reach the phones.
  write('bin/ng.cjs', fakeBuild);
  // Linux and macOS start this file, which needs the mode 755; Windows starts ng.cmd. Both find
  // ng.cjs next to themselves, whatever the working folder is.
  write('bin/ng', '#!/bin/sh\nexec node "$(dirname "$0")/ng.cjs" "$@"\n', 0o755);
  write('bin/ng.cmd', '@node "%~dp0ng.cjs" %*\n');
  // The fake `ng` must come first in PATH, or the real one in node_modules/.bin would run. The
  // filter ignores case because Windows may call the variable `Path`, and the object would then
  // hold it twice. HOME and USERPROFILE keep programs out of the developer's own home folder.
  const env = {
    // The settings of this computer don't matter, or those of a git hook that runs the tests.
    ...Object.fromEntries(Object.entries(process.env).filter(([name]) => !/^(GIT_|PATH$)/i.test(name))),
    GIT_CONFIG_GLOBAL: devNull,
    GIT_CONFIG_NOSYSTEM: '1',
    PATH: [join(folder, 'bin'), join(root, 'node_modules/.bin'), process.env.PATH].join(delimiter),
    HOME: folder,
    USERPROFILE: folder,
  };
  const run = (cwd, command, ...args) => spawnSync(command, args, { cwd, env, encoding: 'utf8' });
  // `words` are further options for `git clone`, such as a branch. The project lies next to
  // server.git, in a folder called `name`.
  const clone = (name, ...words) => {
    const project = join(folder, name);
    assert.equal(run(folder, 'git', 'clone', '--quiet', ...words, 'server.git', name).status, 0);
    // The copied scripts find their packages through this link. Windows allows a junction without
    // special rights; other systems ignore the word.
    symlinkSync(join(root, 'node_modules'), join(project, 'node_modules'), 'junction');
    const pathOf = path => join(project, path);
    const git = (...args) => {
      // Commits and annotated tags need a name and an address, and the global settings of git are
      // switched off above.
      const { status, stderr } = run(project, 'git', '-c', 'user.name=A', '-c', 'user.email=a@b', ...args);
      assert.equal(status, 0, stderr);
    };
    // Without `--allow-empty`, git would fail if nothing has changed, and so would the test. The
    // test with the old clone makes such an empty commit.
    const commit = () => {
      git('add', '--all');
      git('commit', '--quiet', '--allow-empty', '--message=change');
    };
    return {
      git,
      commit,
      write: (path, text) => write(`${name}/${path}`, text),
      pathOf,
      read: path => readFileSync(pathOf(path), 'utf8'),
      has: path => existsSync(pathOf(path)),
      /** Does the same as `npm version`. */
      setVersion: version => {
        write(`${name}/package.json`, JSON.stringify({ version }));
        commit();
        // The tag must be annotated, since `--follow-tags` in `publish` leaves out lightweight
        // tags.
        git('tag', '--annotate', `--message=${version}`, `v${version}`);
      },
      publish: () => git('push', '--quiet', '--follow-tags', 'origin', 'main'),
      /** Returns "released", or the reason why nothing was released. */
      release: (...words) => {
        const { status, stderr } = run(project, 'node', 'scripts/release.mjs', ...words);
        return status ? stderr : 'released';
      },
    };
  };

  // `publish` pushes main, so the repository starts with this name and not with a default that
  // depends on the installation of git.
  run(folder, 'git', 'init', '--quiet', '--bare', '--initial-branch=main', 'server.git');
  const project = clone('first');
  // scripts/shells.mjs imports location-reason.ts. The files come from the working folder, so the
  // tests also cover changes that aren't committed yet.
  for (const path of ['scripts', 'src/app/core/location/location-reason.ts'])
    cpSync(join(root, path), join(folder, 'first', path), { recursive: true });
  // Here node_modules is a link, which git matches only with a pattern that has no slash at the
  // end. `commit` adds everything that isn't ignored.
  project.write('.gitignore', `${readFileSync(join(root, '.gitignore'), 'utf8')}\nnode_modules`);
  const config = JSON.parse(readFileSync(join(root, 'capacitor.config.json'), 'utf8'));
  // The project must not keep the public key of this repository, because the tests work with the
  // key pair that belongs to `keyFile`.
  config.plugins.LiveUpdate.publicKey = '';
  project.write('capacitor.config.json', JSON.stringify(config));
  project.write('package.json', JSON.stringify({ version: '8.8.0' }));
  project.write('src/app/core/session/wechat-app-id.ts', wechatIds('travel.example'));
  project.write('src/app/core/session/wechat-app-id.spec.ts', '// travel.example');
  project.write('src/app/core/config/environment.ts', environmentWith('_serverNamegateway.own.example'));
  return { project, clone, keyFile: join(folder, 'update-key.pem') };
}

const wechatIds = host => `export const WechatMobileAppId = 'wx1';
export const WechatUniversalLink = 'https://${host}/wechat/';`;

/**
 * With `_serverName` in `gateway`, `getBaseUrl` can insert the name of another server. Without it,
 * the replacement changes nothing and the address stays the same.
 */
const environmentWith = gateway => `interface Environment {
  baseUrl: string;
}
const environment: Environment = {
  baseUrl: platform === 'web' ? '' : 'https://${gateway}',
};
const getBaseUrl = () => environment.baseUrl.replace('_serverName', serverName);`;

/** Makes a project whose version 8.9.0 is ready for its release. */
function makeReadyProject(context) {
  const made = makeServer(context);
  const { project } = made;
  project.write('src/app/core/session/wechat-app-id.ts', wechatIds('own.example'));
  // This call can't release anything yet, so its result is ignored. It is needed for the key file,
  // which later tests read or delete. `setVersion` then commits what the call has changed, so it
  // must come afterwards.
  project.release('ios');
  project.setVersion('8.9.0');
  project.publish();
  return made;
}

// Each step meets one demand, and the next call must name the one that is still open: own values,
// a commit, a version, a push.
test('the first release stops until everything is ready, and says what to do', options, context => {
  const { project, keyFile } = makeServer(context);
  // A comment with "travel.example", after this word was replaced everywhere.
  project.write('src/draft.ts', '// Draft (own.example): replace it');
  const reasons = project.release('android');
  assert.match(reasons, /^src\/draft\.ts:1: /m);
  assert.match(reasons, /^src\/app\/core\/session\/wechat-app-id\.ts:2: /m);
  // The spec file contains "travel.example" too, but isn't reported.
  assert.doesNotMatch(reasons, /spec/);
  assert.ok(reasons.includes(`hot updates is in ${keyFile}`));
  const key = readFileSync(keyFile, 'utf8');
  project.write('src/app/core/session/wechat-app-id.ts', wechatIds('own.example'));
  project.write('src/draft.ts', '');
  assert.match(project.release('android'), /Commit these changes/);
  project.commit();
  assert.match(project.release('android'), /Run `npm version patch`/);
  // The tag of a preliminary version doesn't count as a version to release.
  project.setVersion('8.9.0-rc.1');
  assert.match(project.release('android'), /Run `npm version patch`/);
  project.setVersion('8.9.0');
  assert.match(project.release('android'), /Run `git push origin HEAD v8\.9\.0`/);
  // Now the server has the tag, but its branch main still lacks the commit.
  project.git('push', '--quiet', 'origin', 'v8.9.0');
  assert.match(project.release('android'), /Run `git push origin HEAD v8\.9\.0`/);
  project.publish();
  assert.equal(project.release('android'), 'released');
  // The later calls have used the key of the first one and made no new one.
  assert.equal(readFileSync(keyFile, 'utf8'), key);
});

test('a release from an old clone stops', options, context => {
  const { project, clone } = makeReadyProject(context);
  const old = clone('old');
  project.setVersion('8.10.0');
  project.publish();
  assert.match(old.release('web'), /Others have released v8\.10\.0/);
  // Without this file, both clones could make the very same commit: the parent, content, author
  // and message are equal, and so is the time within one second. Here the same version has to
  // belong to two different commits.
  old.write('src/old.ts', '');
  old.setVersion('8.10.0');
  assert.match(old.release('web'), /Others have released v8\.10\.0/);

  // This empty commit moves main past v8.10.0, so the next clone stands on a tag that isn't the
  // tip of the branch.
  project.commit();
  project.publish();
  // As on a CI server that builds a tag.
  const detached = clone('detached', '--single-branch', '--branch=v8.10.0');
  assert.equal(detached.release('web'), 'released');
});

test('only the key of the last release signs a hot update', options, context => {
  const { project, keyFile } = makeReadyProject(context);
  // Without `force`, this throws if the file is missing, so it also proves that `makeReadyProject`
  // has left a key.
  rmSync(keyFile);
  assert.match(project.release('android'), /private key for hot updates is missing/);
  assert.ok(!existsSync(keyFile));
  // This key is valid, but doesn't belong to the project. The release for the web still works with
  // it.
  const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  writeFileSync(keyFile, privateKey.export({ type: 'pkcs8', format: 'pem' }));
  assert.match(project.release('android'), /isn't the key of the last release/);
  assert.equal(project.release('web'), 'released');
});

test('a phone release fills the shell and makes a signed hot update', options, context => {
  const { project, keyFile } = makeReadyProject(context);
  for (const [platform, copy] of [
    ['android', 'android/app/src/main/assets/public'],
    ['ios', 'ios/App/App/public'],
  ]) {
    assert.equal(project.release(platform), 'released');
    // The signature stands only in the chcp.json next to the zip. The copy in the shell must equal
    // the rest, as compared below.
    const { signature, ...config } = JSON.parse(project.read(`releases/v8.9.0/${platform}/chcp.json`));
    assert.equal(config.content_url, `https://update.example/${platform}`);
    const zip = readFileSync(project.pathOf(`releases/v8.9.0/${platform}/${config.release}.zip`));
    // `createPublicKey` derives the public key from the private one in the file. The signature
    // covers the bytes of the zip.
    assert.ok(
      verify('sha256', zip, createPublicKey(readFileSync(keyFile)), Buffer.from(signature, 'base64')),
    );
    const packed = unzipSync(zip);
    assert.deepEqual(Object.keys(packed).sort(), ['assets/名.svg', 'chcp.json', 'index.html']);
    for (const [name, content] of Object.entries(packed)) {
      assert.equal(project.read(`${copy}/${name}`), strFromU8(content));
    }
    assert.deepEqual(JSON.parse(project.read(`${copy}/chcp.json`)), config);
    assert.equal(project.read(`${copy}/index.html`), `build -c production,${platform},release`);
    assert.ok(!project.has(`${copy}/main.js.map`));
  }
  assert.equal(project.read('releases/v8.9.0/maps/main.js.map'), 'source');
  assert.ok(project.has('ios/App/Podfile'));
  assert.ok(!project.has('dist/release'));
});

test('a test build needs no version or own values, and installs no hot update', options, context => {
  const { project } = makeReadyProject(context);
  // This file isn't committed and contains the word that stops a real release. It has to go before
  // the real release below.
  project.write('src/new.ts', 'travel.example');
  const gradle = 'android/app/build.gradle';
  const content = 'android/app/src/main/assets/public';
  assert.equal(project.release('android', 'staging'), 'released');
  assert.match(project.read(gradle), /versionCode 1\n/);
  assert.equal(project.read(`${content}/index.html`), 'build -c production,android,staging,release');
  // The fake build wrote 2024, so the script has replaced the number.
  assert.equal(JSON.parse(project.read(`${content}/chcp.json`)).release, '9999');
  assert.ok(!project.has('releases/staging/android'));
  assert.equal(project.release('web', 'staging'), 'released');
  assert.equal(project.read('releases/staging/web/index.html'), 'build -c production,web,staging,release');

  rmSync(project.pathOf('src/new.ts'));
  assert.equal(project.release('android'), 'released');
  // The same shell goes from 1 to the real number: 8 * 1,000,000 + 9 * 1000 + 0 = 8009000.
  assert.match(project.read(gradle), /versionCode 8009000\n/);
  assert.equal(project.read(`${content}/index.html`), 'build -c production,android,release');
});

test('a test build for phones stops if testers would book on the live gateway', options, context => {
  const { project } = makeServer(context);
  project.write('src/app/core/config/environment.ts', environmentWith('gateway.own.example'));
  assert.match(project.release('ios', 'staging'), /`baseUrl` needs `_serverName`/);
  // The script stops before it adds a shell. A build for the web passes, as its `baseUrl` doesn't
  // contain the gateway.
  assert.ok(!project.has('ios'));
  assert.equal(project.release('web', 'staging'), 'released');
});

test('if Capacitor fails to copy the build, neither an old one nor a new shell stays', options, context => {
  const { project } = makeReadyProject(context);
  const content = 'ios/App/App/public';
  // package.json differs from the commit now, which a test build accepts. The version stays in it
  // because scripts/shells.mjs reads it.
  const failToCopy = () => {
    // Capacitor reports the error of this script, but ends as if all went well.
    const scripts = { 'capacitor:copy:before': 'exit 1' };
    project.write('package.json', JSON.stringify({ version: '8.9.0', scripts }));
    return project.release('ios', 'staging');
  };
  assert.match(failToCopy(), /Nothing was released/);
  assert.ok(!project.has('ios'));
  // A real release needs the committed package.json, without the failing script.
  project.git('checkout', 'package.json');
  assert.equal(project.release('ios'), 'released');
  assert.ok(project.has(content));
  assert.match(failToCopy(), /hasn't filled ios\/App\/App\/public/);
  // A shell that was there before stays, but the build of the earlier release in it is gone.
  assert.ok(project.has('ios') && !project.has(content));
});
