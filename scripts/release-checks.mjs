// Checks that stop a release. Each one returns a text that says what to do, or nothing.
import { spawnSync } from 'node:child_process';
import { createPrivateKey, createPublicKey, generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';

/** Stops the release if a check has returned a reason. */
export function stopFor(...reasons) {
  const texts = reasons.filter(Boolean);
  if (!texts.length) return;
  console.error(`\nNothing was released.\n\n${texts.join('\n\n')}`);
  process.exit(1);
}

/**
 * Each example value has "travel.example" in its line, or in a comment above it. These comments count even if
 * this word was replaced everywhere.
 */
export function checkExamples() {
  const example = /travel\.example|\/\/ (Draft|Examples?) \(/;
  const files = readdirSync('src', { recursive: true })
    .sort()
    .map(name => `src/${name.replaceAll('\\', '/')}`)
    .filter(file => /(?<!\.spec)\.(ts|json|html|scss)$/.test(file) && !file.startsWith('src/testing/'));
  const lines = files.flatMap(file =>
    readFileSync(file, 'utf8')
      .split('\n')
      .flatMap((line, index) =>
        example.test(line) ? `${file}:${index + 1}: ${line.trim().slice(0, 100)}` : [],
      ),
  );
  if (!lines.length) return;
  return `Replace these example values, or delete the comments of those that you keep:\n${lines.join('\n')}`;
}

/** Without `_serverName` in the gateway's address, testers would book on the live gateway. */
export function checkServerName() {
  const file = 'src/app/core/config/environment.ts';
  if (/^ *baseUrl:[^,;]*_serverName/m.test(readFileSync(file, 'utf8'))) return;
  return [
    `In ${file}, \`baseUrl\` needs \`_serverName\`, as in "https://_serverNamegateway.example".`,
    'Without it, testers would book on the live gateway.',
  ].join(' ');
}

/** The private key for hot updates. */
export const keyFile = join(homedir(), 'update-key.pem');

function makeKey() {
  const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  const text = privateKey.export({ type: 'pkcs8', format: 'pem' });
  writeFileSync(keyFile, text, { flag: 'wx', mode: 0o600 });
}

/** Phones install only hot updates that are signed with the key of `publicKey`. */
export function checkKey() {
  const config = JSON.parse(readFileSync('capacitor.config.json', 'utf8'));
  const settings = config.plugins.LiveUpdate;
  if (!existsSync(keyFile)) {
    if (settings.publicKey) {
      return `The private key for hot updates is missing. Ask its owner for it, and write it into ${keyFile}.`;
    }
    makeKey();
  }
  let publicKey;
  try {
    const key = createPublicKey(createPrivateKey(readFileSync(keyFile)));
    publicKey = key.export({ type: 'spki', format: 'der' }).toString('base64');
  } catch (error) {
    return `${keyFile} must contain the private key for hot updates, without a password (${error.message}).`;
  }
  if (!settings.publicKey) {
    settings.publicKey = publicKey;
    writeFileSync('capacitor.config.json', `${JSON.stringify(config, null, 2)}\n`);
    return [
      `The private key for hot updates is in ${keyFile}. Keep it secret, and don't lose it:`,
      'the installed apps accept no other. Commit capacitor.config.json, which now has its public key.',
    ].join(' ');
  }
  if (publicKey !== settings.publicKey.replace(/-----[A-Z ]+-----|\s/g, '')) {
    return `${keyFile} isn't the key of the last release, so phones would refuse the hot update. Ask its owner for it.`;
  }
}

function git(...args) {
  const { status, stdout } = spawnSync('git', args, {
    encoding: 'utf8',
    stdio: ['inherit', 'pipe', 'inherit'],
  });
  stopFor(status !== 0 && `A live release needs git and its server. This has failed: git ${args.join(' ')}`);
  return stdout.trimEnd();
}

/** Uncommitted changes exist only on this computer, so a release with them couldn't be built again. */
export function checkCommit(version) {
  const changes = git('status', '--porcelain', '--untracked-files=normal');
  if (changes) return `Commit these changes, and run \`npm version patch\`:\n${changes}`;
  const hasTag = git('tag', '--points-at', 'HEAD').split('\n').includes(`v${version}`);
  if (!/^\d+\.\d+\.\d+$/.test(version) || !hasTag) {
    return 'Run `npm version patch`, which gives the current commit a new version and its tag.';
  }
}

/** Returns the remote of the current branch. Branches without one use "origin" or the first remote, if any. */
function findRemote() {
  const remotes = git('remote').split('\n');
  const branch = git('branch', '--show-current') || 'HEAD';
  const upstream = git('for-each-ref', '--format=%(upstream:remotename)', `refs/heads/${branch}`);
  return [upstream, 'origin', remotes[0]].find(name => remotes.includes(name));
}

/** Returns the names of the tags on the server, with their commits. */
function readTags(remote) {
  // A tag may have a second line, which ends in "^{}" and has the commit.
  return new Map(
    git('ls-remote', '--tags', remote)
      .split('\n')
      .map(line => line.split(/\trefs\/tags\/|\^/))
      .map(([commit, name]) => [name, commit]),
  );
}

/** Looks for a branch on the server that contains the current commit. */
function isPushed(remote) {
  git('fetch', '--quiet', '--prune', '--no-tags', remote, `+refs/heads/*:refs/remotes/${remote}/*`);
  return git('for-each-ref', '--contains=HEAD', `refs/remotes/${remote}/`) !== '';
}

/** A release from an old clone or branch would undo the changes that others have released. */
export function checkRemote(version) {
  const remote = findRemote();
  if (!remote) return;
  const tags = readTags(remote);
  const tag = `v${version}`;
  const head = git('rev-parse', 'HEAD');
  const compare = (a, b) => a.localeCompare(b, 'en', { numeric: true });
  const [latest] = [...tags.keys()]
    .filter(name => /^v\d+\.\d+\.\d+$/.test(name) && tags.get(name) !== head)
    .sort((a, b) => compare(b, a));
  if (latest && compare(latest, tag) >= 0) {
    return `Others have released ${latest}. Get their changes with \`git pull --no-rebase ${remote} ${latest}\`, and run \`npm version patch\`.`;
  }
  if (!tags.has(tag) || !isPushed(remote)) {
    return `Run \`git push ${remote} HEAD ${tag}\`, so that others release only newer versions.`;
  }
}
