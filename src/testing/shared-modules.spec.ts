/*
 * Checks by reading source text that each shared module names the components it has to offer.
 * `classesBySelector` scans the app's sources and maps each selector to its class. The test then
 * looks for those classes in the module's file. No Angular code is loaded or compiled, so the
 * checks depend on how the sources are written.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Selectors of the components that each shared module must export, whichever area they belong to. */
const offered = {
  'shared.module': `
    app-common-fee-detail app-customize-field-data-info app-auth-history app-insurance-selector
    app-custom-wx-open-subscribe app-payment-picker app-select-payment app-bank-card app-card-pay app-kqian-protocol
    app-invoice-item app-invoice-card app-invoice-info app-invoice-picker app-order-invoice-info
    app-order-invoice-detail app-hotel-list-loading app-hotel-room-loading app-hotel-order-room-info
    app-hotel-order-fee-info app-train-unverified app-train-unverified-by-self app-train-approval-policy
    app-train-account-login app-train-account-validation-modal app-train-account-traveler-manage-modal
    app-train-operation-comfirm app-train-route-info app-train-order-route-info app-diamond app-int-hotel-policy
    app-common-order-item app-flight-order-item app-hotel-order-item app-train-order-item`,
  'shared-components.module': `
    app-alert-window app-common-message-window app-orvo-calendar app-calendar-month app-city-index-bar
    [cityIndexBarItem] app-call-button app-slide-cover app-global-error app-role-picker app-verify-code
    app-dingtalk-employee-confirm app-invitation app-airline-picker app-doc-picker-modal app-address-picker
    policy-info app-credit-pay app-server-numbers`,
  'orvo-kit.module': `
    orvo-app-date-pick-bar app-orvo-img app-orvo-search-bar app-orvo-text app-common-input-row app-dict-select
    app-form-item app-grid-select app-button-smscode app-count-down-text desensitization-text fee-detail
    app-modal-base app-pop-picker app-selection-list app-copy-text app-address-info app-address-item
    app-traveller-item app-traveller-name-tips app-home-banner app-special-statement`,
  'orvo-input.module': 'app-orvo-input app-input-validation app-sms-code-btn app-custom-back-button',
  'search-filter.module': 'app-search-filter app-pull-up-loading app-error-status',
};

/**
 * If two files declare the same selector, the class that is read last wins.
 */
function classesBySelector(): Map<string, string> {
  const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' });
  // The `s` flag lets `.*?` run across lines, and being lazy, it stops at the next exported class.
  // So `selector: 'app-diamond'` is paired with the first `export class` after it. Selectors in
  // double quotes or backticks aren't found.
  const declarations = /selector: '([^']+)'.*?export class (\w+)/gs;
  return new Map(
    files
      .filter(file => file.endsWith('.ts') && !file.endsWith('.spec.ts'))
      .flatMap(file => [...readFileSync(join('src/app', file), 'utf8').matchAll(declarations)])
      .map(([, selector, name]) => [selector, name]),
  );
}

// Each key of `offered` is both the name of a test and the module's file name without `.ts`.
it.each(Object.entries(offered))('%s contains all its widgets', (file, selectors) => {
  const classes = classesBySelector();
  const source = readFileSync(`src/app/shared/ui/modules/${file}.ts`, 'utf8');
  // `trim` is needed because the lists start with a line break, which would otherwise yield an
  // empty selector.
  const names = selectors.trim().split(/\s+/);
  // The class name counts only between two spaces, as in `import { SomeComponent } from`. This
  // keeps `SomeComponent` from matching a longer name, but a name directly followed by a comma
  // doesn't count either. Selectors without a class are left to the next check.
  expect(names.filter(name => classes.has(name) && !source.includes(` ${classes.get(name)} `))).toEqual([]);
  // Reports selectors that no class declares, for example after a component was renamed or
  // removed.
  expect(names.filter(name => !classes.has(name))).toEqual([]);
});
