import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { createBuilder, targetFromTargetString } from '@angular-devkit/architect';
import { buildApplication } from '@angular/build';
import { isFirstLoadSmall } from './first-load.mjs';

const require = createRequire(import.meta.url);
const index = require.resolve('@ionic/angular');

/** Maps each name that an index file exports to the file that defines it. */
async function definitions(file) {
  const text = await readFile(file, 'utf8');
  const own = [
    ...text.matchAll(/export (?:let|const|class|function) (\w+)/g),
    ...text.matchAll(/export \{ (\w+) \};/g),
  ];
  const found = new Map(own.map(([, name]) => [name, file]));
  const target = path => (path.startsWith('.') ? require.resolve(join(dirname(file), path)) : path);
  for (const [, names, path] of text.matchAll(/export \{([^}]*)\} from '([^']+)'/g)) {
    const clean = names.replace(/\/\/.*/g, '').split(',');
    const inner = path.startsWith('.') ? await definitions(target(path)) : new Map();
    for (const name of clean.map(part => part.trim()).filter(Boolean)) {
      found.set(name, inner.get(name) ?? target(path));
    }
  }
  for (const [, path] of text.matchAll(/export \* from '(\.[^']+)'/g)) {
    for (const [name, place] of await definitions(target(path))) found.set(name, place);
  }
  return found;
}

/**
 * The bundler keeps everything that one index file exports in one chunk, so the first page would load the elements
 * of all others. Each importing file gets an index of its own, with just the names it uses.
 */
const splitElements = {
  name: 'split-elements',
  setup(build) {
    const places = definitions(index);
    build.onResolve({ filter: /^@ionic\/angular$/ }, ({ importer, resolveDir }) =>
      importer.includes('node_modules')
        ? undefined
        : {
            // Without the ending of a source file, which the compiler would take for its own.
            path: `${importer}:elements`,
            namespace: 'elements',
            pluginData: { importer, resolveDir },
            sideEffects: false,
          },
    );
    build.onLoad({ filter: /.*/, namespace: 'elements' }, async ({ pluginData }) => {
      const source = await readFile(pluginData.importer, 'utf8');
      const imports = source.matchAll(/import \{([^}]*)\} from '@ionic\/angular'/g);
      const names = [...imports].flatMap(([, list]) =>
        list.split(',').map(name => name.trim().split(' as ')[0]),
      );
      const known = await places;
      const lines = names
        .filter(name => known.has(name))
        .map(name => `export { ${name} } from ${JSON.stringify(known.get(name))};`);
      return { contents: lines.join('\n'), resolveDir: pluginData.resolveDir };
    });
  },
};

/**
 * The controllers of alerts, windows and the like bring their element along, though the first page rarely shows one.
 * They wait for the element before they create it, so it may arrive shortly after the start.
 */
const laterOverlays = {
  name: 'later-overlays',
  setup(build) {
    build.onResolve(
      { filter: /^@ionic\/core\/components\/ion-[a-z-]+\.js$/ },
      ({ path, importer, resolveDir }) =>
        /providers\/[a-z-]+-controller\.js$/.test(importer)
          ? {
              path: `${path}:later`,
              namespace: 'overlays',
              pluginData: { path, resolveDir },
              sideEffects: false,
            }
          : undefined,
    );
    build.onLoad({ filter: /.*/, namespace: 'overlays' }, ({ pluginData }) => ({
      contents: `
        let asked = false;
        const load = () =>
          import('${pluginData.path}').then(m => m.defineCustomElement(), () => setTimeout(load, 2000));
        export function defineCustomElement() {
          if (!asked) setTimeout(load, 300);
          asked = true;
        }`,
      resolveDir: pluginData.resolveDir,
    }));
  },
};

async function* bundle({ buildTarget }, context) {
  const target = targetFromTargetString(buildTarget);
  const builder = await context.getBuilderNameForTarget(target);
  const options = await context.validateOptions(await context.getTargetOptions(target), builder);
  for await (const result of buildApplication({ ...options, statsJson: true }, context, {
    codePlugins: [splitElements, laterOverlays],
  })) {
    yield { ...result, success: result.success && (await isFirstLoadSmall(options.outputPath.base)) };
  }
}

export default createBuilder(bundle);
