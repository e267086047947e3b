import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { StatusInfo } from '@app/shared/ui/error-status/status-info';

/** Paths written out in the code; those put together at run time are not seen here. */
function namedPaths(): string[] {
  const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' });
  return files
    .filter(file => /\.(ts|html|scss)$/.test(file) && !file.endsWith('.spec.ts'))
    .flatMap(file => readFileSync(join('src/app', file), 'utf8').match(/assets\/[\w./-]+\.\w+/g) ?? []);
}

/** The build copies some files out of packages. */
function isShipped(path: string): boolean {
  const { assets } = JSON.parse(readFileSync('angular.json', 'utf8')).projects.app.architect.build.options;
  const copied = assets.find(
    (asset: { glob: string; output: string }) => `${asset.output}/${asset.glob}` === path,
  );
  return existsSync(copied ? join(copied.input, copied.glob) : join('src', path));
}

it('ships every picture and data file that the code names', () => {
  const paths = new Set([...namedPaths(), ...Object.values(StatusInfo).map(info => info.imgUrl)]);
  expect(paths.size).toBeGreaterThan(20);
  expect([...paths].filter(path => !isShipped(path))).toEqual([]);
});
