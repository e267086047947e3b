/*
 * Checks which document kinds a private trip offers, and in which order, by the nationality and
 * the kinds already held; permits come before the usual kinds.
 */
import { privateTripKinds } from './private-trip-documents';

const usual = ['Passport', 'IdCard'];
const withPermits = ['HomeReturnCard', 'TaiwanCard', ...usual];
it.each([
  ['CN', 'IdCard', usual],
  ['', 'Passport', usual],
  ...['HK', 'MO', 'TW'].map(country => [country, 'Passport', withPermits] as const),
  ['CN', 'HomeReturnCard', withPermits],
] as const)('with the nationality "%s" and a %s, the user can choose %j', (nationality, docType, kinds) => {
  expect(privateTripKinds(nationality, [docType])).toEqual(kinds);
});
