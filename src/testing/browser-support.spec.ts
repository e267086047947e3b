import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

/**
 * CSS that the oldest supported browsers (`.browserslistrc`) ignore. `@supports not (height: 1dvh)` is for them. In
 * place of `end`, `flex-end` works in all browsers, also in a grid.
 */
const unsupported =
  /:has\(|@container|^ *(rotate|scale|translate):|(?<!not \(height: )\b\d+dvh|(justify-content|align-items): end/m;

/** The components of these files can be used without the CSS that old browsers ignore. */
const exceptions = [
  'app/invoice/invoice-item/invoice-item.component.ts',
  'app/shared/ui/fee-detail/fee-foot.component.ts',
  'app/shared/ui/result-rows/_row-width.scss',
  'app/shared/ui/trips-title/trips-title.component.ts',
];

it('CSS that old browsers ignore is used only where they can do without it', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .map(file => file.replaceAll('\\', '/'))
    .filter(file => /\.(ts|scss|html)$/.test(file) && !file.endsWith('.spec.ts'));
  const found = files.filter(file => unsupported.test(readFileSync(join('src', file), 'utf8')));
  expect(found.toSorted()).toEqual(exceptions);
});
