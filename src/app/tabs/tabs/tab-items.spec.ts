/*
 * Checks which tabs each type of user gets, and in which order.
 */
import { tabItems } from './tab-items';

it.each([
  ['Corporation', true, ['tmc', 'tmc-route', 'tmc-approval', 'mine']],
  ['Corporation', false, ['tmc', 'tmc-route', 'mine']],
  ['SK', true, ['tmc', 'tmc-route', 'mine']],
  ['Government', true, ['gp-sk', 'gp-sk-route', 'gp-sk-approval', 'mine']],
  ['GovernmentSK', true, ['gp-sk', 'gp-sk-route', 'mine']],
])('%s users with approval %s get the tabs %j', (corpType, approvalAvailable, expected) => {
  // `tabItems` returns the approval row even to users who may not have it, so the test filters as
  // a caller must.
  const shown = tabItems(corpType, approvalAvailable, '(uat)').filter(tab => tab.avaliable);
  expect(shown.map(({ tab }) => tab)).toEqual(expected);
});
