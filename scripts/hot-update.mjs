// Writes the release name and the address of the update server into a phone build. With a private key, it also
// packs and signs the build as a hot update, in dist/update. Run it once after each build:
//   node scripts/hot-update.mjs android|ios [file with the private key]
import { createPrivateKey, createPublicKey, sign } from 'node:crypto';
import { mkdirSync, readFileSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { zipSync } from 'fflate';

const [platform, keyFile] = process.argv.slice(2);
if (!['android', 'ios'].includes(platform)) throw new Error('name the platform: android or ios');

const build = 'dist/phone';
const update = 'dist/update';
const readJson = file => JSON.parse(readFileSync(file, 'utf8'));
const writeConfig = (folder, config) =>
  writeFileSync(`${folder}/chcp.json`, `${JSON.stringify(config, null, 2)}\n`);

function readKey() {
  const key = createPrivateKey(readFileSync(keyFile));
  const publicKey = createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64');
  const known = readJson('capacitor.config.json').plugins.LiveUpdate.publicKey;
  if (publicKey !== known.replace(/-----[A-Z ]+-----|\n/g, '')) {
    throw new Error(
      `${keyFile} doesn't fit "publicKey" in capacitor.config.json: phones would refuse the update`,
    );
  }
  return key;
}

function pack() {
  const files = readdirSync(build, { recursive: true })
    .filter(name => !name.endsWith('.map') && statSync(`${build}/${name}`).isFile())
    .map(name => [name.replaceAll('\\', '/'), readFileSync(`${build}/${name}`)]);
  return zipSync(Object.fromEntries(files));
}

// No update of an earlier build must be left if this one fails.
rmSync(update, { recursive: true, force: true });
const key = keyFile && readKey();
const config = readJson(`${build}/chcp.json`);
const [date, time] = new Date().toISOString().slice(0, 19).split('T');
config.content_url = new URL(platform, config.content_url).href;
config.release = `${date.replaceAll('-', '.')}-${time.replaceAll(':', '.')}`;
writeConfig(build, config);

if (key) {
  const zip = pack();
  mkdirSync(update);
  writeFileSync(`${update}/${config.release}.zip`, zip);
  writeConfig(update, { ...config, signature: sign('sha256', zip, key).toString('base64') });
}
