/*
 * Checks the pure rules for invoice titles with tables of inputs and results, without Angular's
 * test bed. The later cases build on `title` and `invoiceOf`, so that they name just the fields
 * that matter to them.
 */
import type { InvoiceTitleType } from '@app/core/constants';
import type { InvoiceTitle } from './records';
import { defaultTitle, invoiceOf, invoiceToChange, refusalText, registrationNoErrors } from './title-rules';

/**
 * Builds a complete company title; cases vary the id and the default flag, or override the type.
 */
const title = (id: string, defaulted = false): InvoiceTitle => ({
  id,
  type: 'Corporation',
  title: '海岳精密',
  registrationNo: '91320594MA1XQ7K28D',
  defaulted,
});

// Tries the lengths on both sides of the accepted 15, 18 and 20. The lower-case number has 18
// characters and passes. The two numbers with a hyphen or a space have 15, so it is the character
// that fails, not the length. A personal title accepts even "12", since its number isn't checked.
it.each<[InvoiceTitleType, string, object | null]>([
  ['Corporation', '', { required: true }],
  ['Corporation', 'A'.repeat(14), { pattern: true }],
  ['Corporation', 'A'.repeat(15), null],
  ['Corporation', 'A'.repeat(16), { pattern: true }],
  ['Corporation', 'A'.repeat(17), { pattern: true }],
  ['Corporation', '91320594ma1xq7k28d', null],
  ['Corporation', 'A'.repeat(19), { pattern: true }],
  ['Corporation', 'A'.repeat(20), null],
  ['Corporation', 'A'.repeat(21), { pattern: true }],
  ['Corporation', '9132059-MA1XQ7K', { pattern: true }],
  ['Corporation', '9132059 MA1XQ7K', { pattern: true }],
  ['NonEnterpriseEntity', '', null],
  ['NonEnterpriseEntity', '1234567890', { pattern: true }],
  ['NonEnterpriseEntity', '123456789012345', null],
  ['Personal', '', null],
  ['Personal', '12', null],
])('the errors of a %s title with the number "%s": %j', (type, number, errors) => {
  expect(registrationNoErrors(type, number)).toEqual(errors);
});

// With two defaults, "b" wins over "c" because the first match counts.
it.each([
  ['no titles', undefined, []],
  ['titles without a default', 'a', [title('a'), title('b')]],
  ['several defaults', 'b', [title('a'), title('b', true), title('c', true)]],
])('with %s, a new invoice preselects the title %s', (_name, id, titles) => {
  expect(defaultTitle(titles)?.id).toBe(id);
});

// The code 1203 has no text of its own, so the gateway's message comes back unchanged.
it.each([
  [1, '纳税人识别号重复'],
  [2, '纳税人识别号长度应为15位，18位，20位'],
  [1203, '服务正忙'],
])('the text for the error code %d', (code, text) => {
  expect(refusalText(code, '服务正忙')).toBe(text);
});

it.each<InvoiceTitleType>(['Corporation', 'Personal'])(
  'an invoice for a title of type %s keeps its tax number',
  type => {
    const { registrationNo } = title('a');
    // Compares the named fields only, so the empty `email` and `memo` don't matter here.
    expect(invoiceOf({ ...title('a'), type })).toMatchObject({ titleType: type, registrationNo });
  },
);

it('keeps unknown fields when the invoice of an order is passed to the form', () => {
  // `type` is "Corporation" here while `titleType` is "Personal", to show which of them the form
  // follows.
  const ofOrder = {
    ...invoiceOf(title('a')),
    titleType: 'Personal' as const,
    email: undefined,
    status: 'WaitIssue',
    taxRate: 6,
  };
  // `titleType` has overwritten `type`, the undefined email has become an empty string, and
  // `taxRate` has passed through untouched.
  expect(invoiceToChange('20001', ofOrder)).toEqual({
    ...invoiceOf(title('a')),
    type: 'Personal',
    titleType: 'Personal',
    email: '',
    memo: '',
    status: 'WaitIssue',
    taxRate: 6,
    orderId: '20001',
  });
  expect(invoiceToChange('20001', null)).toEqual({ orderId: '20001' });
});
