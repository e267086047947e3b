// Lint rule: import each Ionic element from its own entry point, not from '@ionic/angular'. Otherwise the
// first load contains every Ionic element that any page uses. `eslint --fix` rewrites the imports.
import { createRequire } from 'node:module';

/**
 * The package's `exports` map lists the entry points that exist, so `entryPoint` can look a path
 * up instead of guessing.
 */
const { exports } = createRequire(import.meta.url)('@ionic/angular/package.json');
const functions = /^(create|is|get)[A-Z]/;
const controllers = '@app/core/feedback/overlay-controllers';
const special = {
  provideIonicAngular: 'provide',
  IonRouterLinkWithHref: 'ion-router-link',
};

function entryPoint(name) {
  if (functions.test(name)) return '@ionic/core/components';
  if (/^(ActionSheet|Alert|Loading|Modal|Popover|Toast)Controller$/.test(name)) return controllers;
  const path = special[name] ?? name.replace(/([a-z0-9])([A-Z])/g, '$1-$2').toLowerCase();
  return exports[`./${path}`] ? `@ionic/angular/${path}` : undefined;
}

export const ionicImports = {
  meta: { type: 'problem', fixable: 'code', schema: [] },
  create: context => ({
    ImportDeclaration(node) {
      const isController = /^@ionic\/angular\/(action-sheet|alert|loading|modal|popover|toast)-controller$/;
      if (isController.test(node.source.value)) {
        context.report({
          node,
          message: 'Our own controllers load their elements after the first page; eslint --fix does it.',
          // Only the path changes here, so the imported names stay as they are.
          fix: fixer => fixer.replaceText(node.source, `'${controllers}'`),
        });
        return;
      }
      if (node.source.value !== '@ionic/angular' || node.importKind === 'type') return;
      // Type specifiers vanish from the build, so a declaration that has only these needs no
      // report.
      const values = node.specifiers.filter(one => one.importKind !== 'type');
      if (!values.length) return;
      // The fix replaces the whole declaration, so the type specifiers need lines of their own
      // too, or they would be lost.
      const lines = node.specifiers.map(one => {
        const path = one.importKind === 'type' ? undefined : entryPoint(one.imported.name);
        if (path) return `import { ${one.imported.name} } from '${path}';`;
        return `import type { ${one.imported.name} } from '@ionic/angular';`;
      });
      context.report({
        node,
        message: 'Import each element from its own entry point; eslint --fix does it.',
        fix: fixer => fixer.replaceText(node, [...new Set(lines)].join('\n')),
      });
    },
  }),
};
