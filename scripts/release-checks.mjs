// What stops a release. Each check returns a text that says what to do, or nothing.
import { spawnSync } from 'node:child_process';
import { createPrivateKey, createPublicKey, generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';

export function stop(...reasons) {
  console.error(`\nNothing was released.\n\n${reasons.join('\n\n')}`);
  process.exit(1);
}

/** Each example value has "travel.example" in its line, or in a comment above it. */
export function checkExamples() {
  const files = readdirSync('src', { recursive: true })
    .sort()
    .map(name => `src/${name.replaceAll('\\', '/')}`)
    .filter(file => /(?<!\.spec)\.(ts|json|html|scss)$/.test(file) && !file.startsWith('src/testing/'));
  const lines = files.flatMap(file =>
    readFileSync(file, 'utf8')
      .split('\n')
      .flatMap((line, index) =>
        line.includes('travel.example') ? `${file}:${index + 1}: ${line.trim().slice(0, 100)}` : [],
      ),
  );
  if (!lines.length) return;
  return `Replace these example values, or delete the comments of those that you keep:\n${lines.join('\n')}`;
}

/** The private key for hot updates. */
export const keyFile = join(homedir(), 'update-key.pem');

/** Phones install only hot updates that are signed with the key of `publicKey`. */
export function checkKey() {
  const config = JSON.parse(readFileSync('capacitor.config.json', 'utf8'));
  const settings = config.plugins.LiveUpdate;
  if (!existsSync(keyFile)) {
    if (settings.publicKey) {
      return `The private key for hot updates is missing. Ask its owner for it, and write it into ${keyFile}.`;
    }
    const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
    const text = privateKey.export({ type: 'pkcs8', format: 'pem' });
    writeFileSync(keyFile, text, { flag: 'wx', mode: 0o600 });
  }
  const publicKey = createPublicKey(createPrivateKey(readFileSync(keyFile)))
    .export({ type: 'spki', format: 'der' })
    .toString('base64');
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
  if (status !== 0) stop(`This command has failed: git ${args.join(' ')}`);
  return stdout.trimEnd();
}

/** Nobody but this computer would know what uncommitted changes have released. */
export function checkCommit(version) {
  const changes = git('status', '--porcelain');
  if (changes) return `Commit these changes, and run \`npm version patch\`:\n${changes}`;
  const tag = `v${version}`;
  if (!/^v\d+\.\d+\.\d+$/.test(tag) || !git('tag', '--points-at', 'HEAD').split('\n').includes(tag)) {
    return 'Run `npm version patch`, which gives the current commit a new version and its tag.';
  }
  return checkRemote(tag);
}

/** A release from an old clone would undo the changes that others have released. */
function checkRemote(tag) {
  const remotes = git('remote').split('\n');
  const remote = remotes.includes('origin') ? 'origin' : remotes[0];
  if (!remote) return;
  git('fetch', '--quiet', '--prune', '--no-tags', remote, `+refs/heads/*:refs/remotes/${remote}/*`);
  // A tag may have a second line, which ends in "^{}" and has the commit.
  const tags = new Map(
    git('ls-remote', '--tags', remote)
      .split('\n')
      .map(line => line.split(/\trefs\/tags\/|\^/))
      .map(([commit, name]) => [name, commit]),
  );
  const head = git('rev-parse', 'HEAD');
  const isNewer = name =>
    /^v\d+\.\d+\.\d+$/.test(name) && name.localeCompare(tag, 'en', { numeric: true }) > 0;
  const newer = [...tags.keys()].find(isNewer) ?? (tags.has(tag) && tags.get(tag) !== head && tag);
  if (newer) {
    return `Others have released ${newer}. Get their changes with \`git pull\`, and run \`npm version patch\`.`;
  }
  if (!tags.has(tag) || !git('for-each-ref', '--contains=HEAD', `refs/remotes/${remote}/`)) {
    return 'Run `git push --follow-tags`, so that others release only newer versions.';
  }
}
