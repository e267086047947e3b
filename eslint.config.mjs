import angular from 'angular-eslint';
import importX from 'eslint-plugin-import-x';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import tseslint from 'typescript-eslint';
import { ionicImports } from './scripts/lint-ionic-imports.mjs';

// Imports point one way: each layer may use itself and the ones before it.
const areas = [
  'auth',
  'tabs',
  'people',
  'policy',
  'approval',
  'flight',
  'payment',
  'invoice',
  'hotel',
  'train',
  'int-flight',
  'int-hotel',
  'mine',
];
const layers = ['core', 'shared/resources', 'shared/format', 'shared/ui'];
const above = {
  core: ['shared', ...areas],
  'shared/resources': ['shared/ui', ...areas],
  'shared/format': ['shared/ui', ...areas],
  'shared/ui': areas,
};
// Small pieces of later layers that the lower ones are built on.
const neighbours = [
  'shared/format/directives/throttle-click.directive',
  'auth/employee-http.service',
  'auth/employee-login-http.service',
  'auth/invitation/',
  'mine/account/account.service',
  'mine/tel/tel.service',
  'policy/rank/',
  'policy/corp-policy.service',
  'flight/search/flight-filter-helper',
  'flight/search/flight-constants',
  'flight/search/flight-search-http.service',
  'flight/gov-booking/flight-booking-for-gp-http.service',
  'hotel/search/hotel-sort-key',
  'train/train-booking-helper',
  'train/train-station-http.service',
  'shared/format/directives/throttle-click.directive',
];
const forbid = folders => ({
  'no-restricted-imports': [
    'error',
    {
      patterns: [
        { group: ['**/gateway/**'], message: 'The app never imports the stand-in gateway.' },
        ...(folders.length
          ? [
              {
                regex: `^@app/(?!${neighbours.join('|')})(${folders.join('|')})/`,
                message: 'This layer stands below the imported one.',
                allowTypeImports: true,
              },
            ]
          : []),
      ],
    },
  ],
});

export default tseslint.config(
  { linterOptions: { reportUnusedDisableDirectives: 'off' } },
  { ignores: ['dist/', 'node_modules/', '.angular/', 'src/assets/', 'test-results/'] },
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
    plugins: { 'import-x': importX, app: { rules: { 'ionic-imports': ionicImports } } },
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver({ project: 'tsconfig.json' })] },
    processor: angular.processInlineTemplates,
    rules: {
      ...forbid([]),
      'app/ionic-imports': 'error',
      // A lazy route breaks a cycle: the imported code runs later.
      'import-x/no-cycle': ['error', { allowUnsafeDynamicCyclicDependency: true, ignoreExternal: true }],
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      // Several widgets have outputs named like the browser's own events ("close", "change"): pages bind them so.
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
      '@angular-eslint/prefer-on-push-component-change-detection': 'off',
    },
  },
  ...layers.map(layer => ({ files: [`src/app/${layer}/**/*.ts`], rules: forbid(above[layer]) })),
  // The modules that gather the shared widgets also list those that live with their area.
  { files: ['src/app/shared/ui/modules/*.ts', 'src/app/core/start/*.ts', '**/*.spec.ts'], rules: forbid([]) },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // Taps go through one directive that also serves the keyboard.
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
