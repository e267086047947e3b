// The areas of the app stand on each other in one order: each may use itself, those before it and its neighbours.
import { posix } from 'node:path';

const order = [
  ['core'],
  ['shared/resources', 'shared/format'],
  ['shared/ui'],
  ['policy'],
  ['people'],
  ['approval'],
  ['payment', 'invoice'],
  ['flight', 'hotel', 'train', 'int-flight', 'int-hotel'],
  ['auth'],
  ['mine'],
  ['tabs'],
  ['dev-kit'],
];
const levelOf = path => order.findIndex(areas => areas.some(area => path.startsWith(`${area}/`)));
const openToAll = /(-http\.service|\/records|-records)$/;

/** `exceptions`: pieces of a later area that earlier ones may use. */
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
      if (levelOf(target) > levelOf(file)) {
        context.report({
          node,
          message: `${file.split('/')[0]} stands below ${target.split('/')[0]}: turn the import round, or move what both need down.`,
        });
      }
    };
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
  },
};
