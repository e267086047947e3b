// Lint rule for imports between the areas of src/app. An area may import from itself, from the areas before
// it in this list and from those in the same row. Of the products, only `int-flight` and `int-hotel` may
// import from another one.
import { posix } from 'node:path';

const order = [
  ['core'],
  ['shared/resources', 'shared/format'],
  ['shared/ui'],
  ['policy'],
  ['people'],
  ['approval'],
  ['payment', 'invoice'],
  ['booking'],
  ['flight', 'hotel', 'train', 'int-flight', 'int-hotel'],
  ['auth'],
  ['mine'],
  ['tabs'],
  ['dev-kit'],
];
const levelOf = path => order.findIndex(areas => areas.some(area => path.startsWith(`${area}/`)));
const products = ['flight', 'hotel', 'train', 'int-flight', 'int-hotel'];
/** Products that may import from another product. All others may not. */
const builtOn = { 'int-flight': 'flight', 'int-hotel': 'hotel' };
const openToAll = /(-http\.service|\/records|-records)$/;

/** `exceptions`: paths such as "policy/rank/" that every area may import, whatever the order of the areas. */
export const borders = {
  meta: {
    type: 'problem',
    schema: [{ type: 'object', properties: { exceptions: { type: 'array', items: { type: 'string' } } } }],
  },
  create(context) {
    const [, file] = /\/src\/app\/(.*)\.ts$/.exec(context.filename.replaceAll('\\', '/')) ?? [];
    if (!file) return {};
    const { exceptions = [] } = context.options[0] ?? {};
    const check = node => {
      const source = node.source?.value;
      if (!source || node.importKind === 'type' || node.exportKind === 'type') return;
      const target = source.startsWith('@app/')
        ? source.slice(5)
        : source.startsWith('.') && posix.join(posix.dirname(file), source);
      if (!target || openToAll.test(target) || exceptions.some(start => target.startsWith(start))) return;
      const [own] = file.split('/');
      const [other] = target.split('/');
      if (levelOf(target) > levelOf(file)) {
        context.report({
          node,
          message: `${own} stands above ${other} in the README's list and can't use it: turn the import round, or move what both need up.`,
        });
      } else if (
        own !== other &&
        products.includes(own) &&
        products.includes(other) &&
        builtOn[own] !== other
      ) {
        context.report({
          node,
          message: `${own} takes nothing from ${other}: move what both need to booking.`,
        });
      }
    };
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
  },
};
