// Finds links and paths in README.md and docs/ whose file, folder or heading doesn't exist, and paths of the
// gateway that docs/nginx.conf doesn't forward.
import assert from 'node:assert/strict';
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join, posix } from 'node:path';
import { test } from 'node:test';
import { families } from '../gateway/families.ts';

const root = join(import.meta.dirname, '..');
const read = path => readFileSync(join(root, path), 'utf8');

/** The folders that git ignores, such as "dist". Texts may name files in them, which needn't exist. */
const generated = read('.gitignore').match(/[^\s/]+/g);

const filesIn = folder =>
  readdirSync(join(root, folder), { withFileTypes: true }).flatMap(entry => {
    const path = posix.join(folder, entry.name);
    if (entry.name === '.git' || generated.includes(entry.name)) return [];
    return entry.isDirectory() ? filesIn(path) : [path];
  });
const files = filesIn('');
const foldersAbove = path => (path === '.' ? [] : [path, ...foldersAbove(posix.dirname(path))]);
const paths = new Set(files.flatMap(foldersAbove));
const extensions = new Set(files.map(file => posix.extname(file)).filter(Boolean));

/** The anchors of the headings, as GitHub makes them. */
const anchorsIn = text =>
  [...text.replace(/^```[^]*?^```/gm, '').matchAll(/^#+ (.*)/gm)].map(([, heading]) =>
    heading
      .toLowerCase()
      .replace(/[^\p{L}\p{N}\s_-]/gu, '')
      .replaceAll(' ', '-'),
  );

function brokenLinks(page, text) {
  const links = text
    .replace(/^```[^]*?^```|`[^`]*`/gm, '')
    .matchAll(/\]\(([^)\s]+)|(?:src|href|srcset)="([^"]+)"/g);
  return [...links]
    .map(([, inMarkdown, inHtml]) => inMarkdown ?? inHtml)
    .filter(link => {
      if (/^\w+:/.test(link)) return false;
      const [file, anchor] = link.split('#');
      const target = file ? posix.join(posix.dirname(page), file).replace(/\/$/, '') : page;
      if (target !== page && !paths.has(target)) return true;
      return !!anchor && !anchorsIn(target === page ? text : read(target)).includes(anchor);
    });
}

/**
 * Returns the names of files and folders in code that the project doesn't have. A name is a word with a "/" or
 * with the extension of a file. The rest are URLs, page addresses and requests (which begin with "/"), packages
 * ("@"), and words with capital letters, which paths of this project don't contain.
 *
 * A path starts at the root, in src/app/, or in a folder that contains a path named before on the page. The
 * name of a file may stand alone. "*" and "…" replace any letters, and the extension may be missing.
 */
function wrongPaths(text) {
  const starts = new Set(['', 'src/app/']);
  const code = [...text.matchAll(/^```.*\n([^]*?)^```|`([^`]+)`/gm)].map(([, block, span]) => block ?? span);
  const words = code.flatMap(part => part.split(/[\s='"()]+/)).map(word => word.replace(/[.,:;]+$/, ''));
  return words.filter(word => {
    const isPath = word.includes('/') || (/\w\.\w+$/.test(word) && extensions.has(posix.extname(word)));
    if (!isPath || /^[/@<]|^\w+:|[A-Z]/.test(word) || generated.includes(word.split('/')[0])) return false;
    const pattern = word
      .replace(/\/$/, '')
      .replace(/[.+?^${}|[\]\\]/g, '\\$&')
      .replace(/\*\*|[*…]/g, any => (any === '**' ? '.*' : '[^/]*'));
    const start = word.includes('/') ? [...starts].join('|') : '.*/|';
    const expression = new RegExp(`^(${start})${pattern}(\\.[^/]*)?$`);
    const found = [...paths].filter(path => expression.test(path));
    for (const folder of found.flatMap(foldersAbove)) starts.add(`${folder}/`);
    return !found.length;
  });
}

const pages = [
  'README.md',
  ...(existsSync(join(root, 'docs')) ? files.filter(file => /^docs\/.*\.md$/.test(file)) : []),
];
for (const page of pages) {
  test(`${page} names and links only what exists`, () => {
    const text = read(page);
    assert.deepEqual({ links: brokenLinks(page, text), paths: wrongPaths(text) }, { links: [], paths: [] });
  });
}

test('docs/nginx.conf forwards all paths of the gateway', () => {
  const [, forwarded] = read('docs/nginx.conf').match(/location ~ \^\/\((front\|.*)\)\//);
  assert.deepEqual(forwarded.split('|'), families);
});
