import { readFile, rename } from 'node:fs/promises';
import { join } from 'node:path';
import { brotliCompressSync } from 'node:zlib';

const limit = 230;
/** What a first start loads one after the other until sign-in stands on the screen. */
const firstLoad = [
  /^src\/main\.ts$/,
  /^angular:styles\/global/,
  /^src\/app\/auth\/auth\.module\.ts$/,
  /^src\/app\/auth\/(?!.*(token|wechat)).*login/,
];

export async function isFirstLoadSmall(folder) {
  // Beside the app, where it tells what a chunk is made of without being served.
  const statsFile = join(folder, '../stats.json');
  await rename(join(folder, 'browser-stats.json'), statsFile);
  const { outputs } = JSON.parse(await readFile(statsFile, 'utf8'));
  const needed = new Set();
  const need = file => {
    if (needed.has(file) || !outputs[file]) return;
    needed.add(file);
    outputs[file].imports.filter(({ kind }) => kind !== 'dynamic-import').forEach(({ path }) => need(path));
  };
  for (const [file, { entryPoint }] of Object.entries(outputs)) {
    if (entryPoint && firstLoad.some(pattern => pattern.test(entryPoint))) need(file);
  }
  const files = await Promise.all([...needed].map(file => readFile(join(folder, file))));
  const size = files.reduce((sum, file) => sum + brotliCompressSync(file).length, 0) / 1000;
  const isSmall = size <= limit;
  console.log(`First load: ${size.toFixed(0)} kB compressed of at most ${limit} kB.`);
  if (!isSmall) console.error('The first load is too big: load what sign-in can do without on demand.');
  return isSmall;
}
