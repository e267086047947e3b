import { createBuilder, targetFromTargetString } from '@angular-devkit/architect';
import { buildApplication } from '@angular/build';
import { isFirstLoadSmall } from './first-load.mjs';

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
    codePlugins: [laterOverlays],
  })) {
    yield { ...result, success: result.success && (await isFirstLoadSmall(options.outputPath.base)) };
  }
}

export default createBuilder(bundle);
