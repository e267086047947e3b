import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { generateKeyPairSync, verify } from 'node:crypto';
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { strFromU8, unzipSync } from 'fflate';

const publicKeyEncoding = { type: 'spki', format: 'pem' };
const privateKeyEncoding = { type: 'pkcs8', format: 'pem' };
const makeKeys = () =>
  generateKeyPairSync('rsa', { modulusLength: 2048, publicKeyEncoding, privateKeyEncoding });

test('a hot update has the signature that phones check, and a key that they do not know makes none', context => {
  const folder = mkdtempSync(join(tmpdir(), 'hot-update-'));
  context.after(() => rmSync(folder, { recursive: true }));
  const inFolder = name => join(folder, name);
  const read = name => JSON.parse(readFileSync(inFolder(name), 'utf8'));
  const run = key => {
    const script = join(import.meta.dirname, 'hot-update.mjs');
    execFileSync(process.execPath, [script, 'ios', key], { cwd: folder, stdio: 'pipe' });
  };
  const { publicKey, privateKey } = makeKeys();
  mkdirSync(inFolder('dist/phone/assets'), { recursive: true });
  const address = 'https://update.example';
  const files = {
    'own.pem': privateKey,
    'other.pem': makeKeys().privateKey,
    'capacitor.config.json': JSON.stringify({ plugins: { LiveUpdate: { publicKey } } }),
    'dist/phone/chcp.json': JSON.stringify({ content_url: `${address}/android`, release: '2024' }),
    'dist/phone/index.html': 'start',
    'dist/phone/main.js.map': 'source',
    'dist/phone/assets/名.svg': 'picture',
  };
  for (const [name, text] of Object.entries(files)) writeFileSync(inFolder(name), text);

  run('own.pem');
  const { signature, ...config } = read('dist/update/chcp.json');
  assert.equal(config.content_url, `${address}/ios`);
  const zip = readFileSync(inFolder(`dist/update/${config.release}.zip`));
  assert.match(signature, /^[\w+/]+=*$/);
  assert.ok(verify('sha256', zip, publicKey, Buffer.from(signature, 'base64')));
  const packed = unzipSync(zip);
  assert.deepEqual(Object.keys(packed).sort(), ['assets/名.svg', 'chcp.json', 'index.html']);
  assert.deepEqual(JSON.parse(strFromU8(packed['chcp.json'])), config);

  assert.throws(() => run('other.pem'), /doesn't fit "publicKey"/);
  assert.ok(!existsSync(inFolder('dist/update')));
});
