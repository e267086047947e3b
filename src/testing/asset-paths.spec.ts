import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { StatusInfo } from '@app/shared/ui/error-status/status-info';

/**
 * Returns the paths of pictures and other assets that the code names. Paths that the code composes at run
 * time are not found.
 */
function namedPaths(): string[] {
  const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' });
  return files
    .filter(file => /\.(ts|html|scss)$/.test(file) && !file.endsWith('.spec.ts'))
    .flatMap(file => readFileSync(join('src/app', file), 'utf8').match(/assets\/[\w./-]+\.\w+/g) ?? []);
}

/** True if the build contains the file: it is in src, or the build copies it from a package. */
function isShipped(path: string): boolean {
  const { assets } = JSON.parse(readFileSync('angular.json', 'utf8')).projects.app.architect.build.options;
  const copied = assets.find(
    (asset: { glob: string; output: string }) => `${asset.output}/${asset.glob}` === path,
  );
  return existsSync(copied ? join(copied.input, copied.glob) : join('src', path));
}

it('every picture and data file that the code names is shipped with the app', () => {
  const paths = new Set([...namedPaths(), ...Object.values(StatusInfo).map(info => info.imgUrl)]);
  expect(paths.size).toBeGreaterThan(20);
  expect([...paths].filter(path => !isShipped(path))).toEqual([]);
});
