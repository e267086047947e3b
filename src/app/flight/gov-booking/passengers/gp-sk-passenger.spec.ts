/*
 * Checks how a traveller on file becomes a passenger of a private trip: which document is used,
 * which name goes on the ticket and which errors are shown. It also checks that identity results
 * reach the right passenger. The cases vary one base traveller who has both an ID card and a
 * passport.
 */
import type { FrequentTraveller } from '@app/people/records';
import { checkedGpSkPassenger, gpSkPassengerOf } from './gp-sk-passenger';
import { withIdentityAnswers } from './identity-answers';

/**
 * Digits 7 to 14 give the birth date 1949-12-31, and the even 17th digit stands for female. Both
 * differ from the traveller's own data below, which shows where a value came from.
 */
const idCard = { docType: 'IdCard', docNo: '11010519491231002X' };
const passport = { docType: 'Passport', docNo: 'E1234567', expiredDate: '2031-01-01' };
/**
 * Expires one day before the last day of the trip, so it is just too old.
 */
const old = { ...passport, docNo: 'E1', expiredDate: '2027-01-09' };
const lin: FrequentTraveller = {
  id: '1',
  surnameCn: '林',
  givenNameCn: '知远',
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  birthday: '1990-01-01',
  gender: 'Male',
  nationality: 'CN',
  verifyIdentityBankCode: '621661',
  docs: [idCard, passport],
};
const lastDay = '2027-01-10';
const context = { departureDate: lastDay, lastDay, priceSources: ['QUNAR'], config: {} };

// Each row holds the case, the changed fields, the ticket name, the document type and the error
// text. A valid passport wins over an ID card, and an expired one is used just when there is
// nothing else. The child is five on departure: born 2021-06-01, leaving 2027-01-10.
it.each<[string, Partial<FrequentTraveller>, string, string | undefined, string]>([
  ['a passport and an ID card', {}, 'LIN/ZHIYUAN', 'Passport', ''],
  ['only an ID card', { docs: [idCard] }, '林知远', 'IdCard', ''],
  ['an expired passport and an ID card', { docs: [old, idCard] }, '林知远', 'IdCard', ''],
  ['an expired and a valid passport', { docs: [old, passport] }, 'LIN/ZHIYUAN', 'Passport', ''],
  ['only an expired passport', { docs: [old] }, 'LIN/ZHIYUAN', 'Passport', '证件信息'],
  ['no document', { docs: [] }, '林知远', undefined, '证件信息'],
  [
    'neither a document nor a Chinese name',
    { docs: [], surnameCn: '' },
    'LIN/ZHIYUAN',
    undefined,
    '证件信息',
  ],
  ['no official card', { verifyIdentityBankCode: null }, 'LIN/ZHIYUAN', 'Passport', '发卡行'],
  ['no nationality', { nationality: '' }, 'LIN/ZHIYUAN', 'Passport', '证件信息'],
  [
    'an age of five years',
    { birthday: '2021-06-01' },
    'LIN/ZHIYUAN',
    'Passport',
    '该舱位无法预订儿童票，请重新查询',
  ],
])(
  'a traveller with %s gets the right name, document and errors',
  (_name, change, passengerName, docType, errors) => {
    // The change replaces whole fields, so a row with docs drops both base documents.
    const passenger = gpSkPassengerOf({ ...lin, ...change }, lastDay);
    expect(checkedGpSkPassenger(passenger, context)).toMatchObject({ passengerName, errors });
    expect(passenger.docType).toBe(docType);
  },
);

it('takes birthday and gender from the ID card that was checked', () => {
  // Names a document type without a number. The ID card must be chosen by its type, although the
  // valid passport would win without this result.
  const verifyResult = { docType: 'IdCard', verifyStatus: 'WaitVerify' } as const;
  expect(gpSkPassengerOf({ ...lin, verifyResult }, lastDay)).toMatchObject({
    passengerName: '林知远',
    birthday: '1949-12-31',
    gender: 'Female',
    verifyStatus: 'WaitVerify',
  });
});

it('applies a check result, which names only the document, to the right passenger', () => {
  const checkedPassenger = { passengerName: '林知远', ...idCard, verifyIdentityBankCode: '621661' };
  // The two passengers differ in nothing but the document number.
  const people = [checkedPassenger, { ...checkedPassenger, docNo: 'E1' }];
  // The answer stands at index 1 but belongs to the passenger at index 0, so matching by position
  // would fail. Its empty name must not replace the passenger's.
  const answers = [null, { ...idCard, passengerName: '', verifyStatus: 'Failure' as const }];
  expect(withIdentityAnswers(people, answers)).toEqual([
    { ...checkedPassenger, verifyStatus: 'Failure' },
    people[1],
  ]);
});
