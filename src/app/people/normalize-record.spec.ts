/*
 * Checks which fields `normalizeRecord` cleans and how `contactOf` builds a contact from an
 * employee.
 */
import { contactOf } from './contact-fields/contact-form';
import type { TravelEmployee } from './records';
import { normalizeRecord } from './normalize-record';

it('cleans Chinese names, phone numbers and document numbers from a staff list, and leaves English names alone', () => {
  const listed: TravelEmployee = {
    id: '7',
    surnameCn: '李',
    givenNameCn: '　明',
    surnameEn: 'Li ',
    givenNameEn: 'Ming Yu',
    mobile: '+86 138-0013-8000',
    email: 'li@mail.example ',
    departmentName: 'Sales (north)',
    employeeDocs: [{ docType: 'IdCard', docNo: '11010519491231002x ', expiredDate: null }],
  };
  // Cleaning goes by property name at any depth: `docNo` is cleaned inside the nested array, while
  // `departmentName` keeps its text. `surnameEn` keeps its trailing blank, and a null date stays
  // null.
  expect(normalizeRecord([listed])).toEqual([
    {
      ...listed,
      givenNameCn: '明',
      mobile: '13800138000',
      email: 'li@mail.example',
      employeeDocs: [{ docType: 'IdCard', docNo: '11010519491231002X', expiredDate: null }],
    },
  ]);
  // Gets the uncleaned record, so this shows that `contactOf` gives clean values without
  // `normalizeRecord` being called first.
  expect(contactOf(listed)).toEqual({ name: '李明', mobile: '13800138000', email: 'li@mail.example' });
  expect(contactOf({ ...listed, mobile: null, email: undefined })).toMatchObject({ mobile: '', email: '' });
});

// A name of blanks only becomes empty. Otherwise the wide blank turns into an ordinary one, the
// zero-width one disappears, and the outer blanks stay.
it.each([
  [' \u200b', ''],
  [' San\u3000feng\u200b ', ' San feng '],
])('the English name "%s" becomes "%s"', (givenNameEn, expected) => {
  expect(normalizeRecord({ givenNameEn })).toEqual({ givenNameEn: expected });
});
