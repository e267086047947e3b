/*
 * Checks the form and the request builder together. One form is filled step by step, so each
 * expectation depends on the values patched before it.
 */
import { newGuestForm, newGuestRequest } from './new-guest-form';

it('the request for a new guest has a name and a department, and a document only if one was entered', () => {
  const form = newGuestForm();
  form.patchValue({ name: '欧阳明', departmentId: 'd1', departmentName: '研发', docType: 'Passport' });
  expect(form.valid).toBe(true);
  const request = {
    name: '欧阳明',
    surename: '欧',
    givenname: '阳明',
    surnameCn: '欧',
    givenNameCn: '阳明',
    departmentId: 'd1',
    departmentName: '研发',
    docType: 'Passport',
    wasGreenChannel: false,
  };
  expect(newGuestRequest(form, true)).toEqual({ ...request, employeeDocs: [] });
  form.patchValue({ docNo: 'E12345678' });
  expect(newGuestRequest(form, true)).toEqual({
    ...request,
    docNo: 'E12345678',
    employeeDocs: [{ docNo: 'E12345678', docType: 'Passport' }],
  });
  form.patchValue({ docType: 'IdCard' });
  // `docNo` still holds E12345678, which isn't an identity card number. Its validator reads
  // `docType` but doesn't run when that control changes, so it is rerun here.
  form.controls.docNo.updateValueAndValidity();
  expect(form.invalid).toBe(true);
});
