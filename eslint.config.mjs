import angular from 'angular-eslint';
import importX from 'eslint-plugin-import-x';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import tseslint from 'typescript-eslint';
import { borders } from './scripts/lint-borders.mjs';
import { ionicImports } from './scripts/lint-ionic-imports.mjs';
import { unusedRequests } from './scripts/lint-unused-requests.mjs';
import { userState } from './scripts/lint-user-state.mjs';

// Earlier areas may import these pieces of later areas. Move a new piece down instead of adding it here.
const exceptions = [
  'auth/invitation/invitation-window',
  'policy/rank/',
  'shared/format/directives/throttle-click.directive',
];

/**
 * The pattern finds a `gateway` folder at any depth of an import path, such as
 * `../../gateway/session`. Both blocks that set import patterns must list it: the later one
 * replaces the options of the earlier one, so the shared modules could import the gateway if it
 * were missing there.
 */
const gateway = { group: ['**/gateway/**'], message: 'The app never imports the stand-in gateway.' };
/**
 * The expression needs a slash before the name and `.module` at the end of the path. For example,
 * `../ui/modules/list.module` and `../pipes.module` are refused, but `../ui/list.module` is not.
 * The block for the shared modules leaves this pattern out, because those modules are allowed to
 * import one another.
 */
const sharedLists = {
  regex: '/(modules/[a-z-]+|[a-z-]+-components|pipes|directives|people-pickers|int-flight-preview)\\.module$',
  message: 'A shared list loads the whole kit with the page: import the pieces that the template uses.',
};
// A page that uses one of these functions adds its code to the start file, and slows down every start.
const resources = ['@angular/core', '@angular/core/rxjs-interop', '@angular/common/http'].map(name => ({
  name,
  importNames: ['resource', 'rxResource', 'httpResource'],
  message: 'Its code makes every start slower: load in a method.',
}));
/**
 * An entry in `paths` stands for exactly this module name, so a subpath such as `dayjs/plugin/utc`
 * doesn't match. The wrapper file itself has the whole rule turned off further down, so that it
 * can import the library.
 */
const dayjs = {
  name: 'dayjs',
  message: 'Import it from `shared/format/dates/dayjs`, which sets its language.',
};

/**
 * A block with nothing but `ignores` excludes these folders from the whole run, while `ignores`
 * next to `files` only narrows that one block. For example, a `.page.ts` file below `shared/`
 * keeps the stricter import rule, because the block that loosens it ignores pages.
 * `processInlineTemplates` hands templates inside components to ESLint as HTML, so the rules of
 * the last block reach them, too. `no-floating-promises` needs type information, which is why its
 * block turns on `projectService`.
 */
export default tseslint.config(
  { linterOptions: { reportUnusedDisableDirectives: 'error' } },
  {
    ignores: [
      'dist/',
      'node_modules/',
      '.angular/',
      'src/assets/',
      'test-results/',
      'releases/',
      'android/',
      'ios/',
    ],
  },
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommended],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    plugins: {
      'import-x': importX,
      app: {
        rules: {
          borders,
          'ionic-imports': ionicImports,
          'unused-requests': unusedRequests,
          'user-state': userState,
        },
      },
    },
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver({ project: 'tsconfig.json' })] },
    processor: angular.processInlineTemplates,
    rules: {
      'no-restricted-imports': ['error', { paths: [...resources, dayjs], patterns: [gateway, sharedLists] }],
      'app/borders': ['error', { exceptions }],
      'app/ionic-imports': 'error',
      'import-x/no-duplicates': 'error',
      // An import() in a lazy route may close a cycle: its code runs later.
      'import-x/no-cycle': ['error', { allowUnsafeDynamicCyclicDependency: true, ignoreExternal: true }],
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      // Several widgets name their outputs like browser events, such as "close", and pages bind these names.
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      '@angular-eslint/prefer-on-push-component-change-detection': 'off',
    },
  },
  {
    // Modules that import and export the shared widgets, pipes and directives.
    files: ['src/app/shared/**/*.ts', 'src/app/people/people-pickers.module.ts'],
    ignores: ['**/*.page.ts', '**/*.component.ts'],
    rules: { 'no-restricted-imports': ['error', { paths: [...resources, dayjs], patterns: [gateway] }] },
  },
  {
    files: ['src/app/shared/format/dates/dayjs.ts'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: [
      'src/app/shared/ui/modules/*.ts',
      'src/app/people/people-pickers{-barrel,.module}.ts',
      'src/app/core/start/*.ts',
      '**/*.spec.ts',
    ],
    rules: { 'app/borders': 'off' },
  },
  {
    files: ['src/app/**/*.service.ts'],
    // The core and the reference data serve all users.
    ignores: ['src/app/{core,shared}/**'],
    rules: { 'app/user-state': 'error' },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.spec.ts'],
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname },
    },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      'app/unused-requests': 'error',
      'no-restricted-properties': [
        'error',
        {
          object: 'URL',
          property: 'canParse',
          message: 'The oldest phones lack it: catch what `new URL` throws.',
        },
        {
          object: 'Validators',
          property: 'required',
          message: 'It is content with blanks: take `required` from `shared/format/forms/blanks`.',
        },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: 'Literal[regex.pattern=/[(][?]<[=!]/]',
          message: 'The oldest phones cannot read a lookbehind.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // The directive `throttleClick` handles taps and makes them work with the keyboard.
      '@angular-eslint/template/click-events-have-key-events': 'off',
      '@angular-eslint/template/interactive-supports-focus': 'off',
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'BoundEvent > ASTWithSource > :matches(Binary[operation="&&"], Binary[operation="="][right.value=false])',
          message: 'A handler that gives false cancels the event, and with it the click: call a method.',
        },
      ],
    },
  },
);
