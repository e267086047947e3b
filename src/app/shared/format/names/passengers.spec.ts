/*
 * Checks names, default documents and document numbers for train and flight bookings. The same
 * persons and documents go through DocValidationUtils for trains and PassengerNameUtils for
 * flights, which have different rules and messages.
 */
import { DocValidationUtils } from '../documents/doc-validation-utils';
import { IdCardUtils } from '../documents/id-card-utils';
import { PassengerNameUtils } from './passenger-name-utils';

const chinese = { surnameCn: '张', givenNameCn: '三' };
const english = { surnameEn: 'ZHANG', givenNameEn: 'SAN' };
const both = { ...chinese, ...english };

// A passport takes the Chinese name for CN but the English one for US. A HomeReturnCard prefers
// Chinese and falls back to English. An IdCard has no such fallback: the name stays empty, here
// without a message.
it.each([
  ['IdCard', both, 'CN', '张三'],
  ['Passport', both, 'CN', '张三'],
  ['Passport', both, 'US', 'ZHANG/SAN'],
  ['HomeReturnCard', both, 'US', '张三'],
  ['HomeReturnCard', english, 'US', 'ZHANG/SAN'],
  ['IdCard', english, 'HK', ''],
])('the name on a train ticket with %s of %o from %s', (docType, person, country, passengerName) => {
  const result = DocValidationUtils.getPassengerNameByDocType(docType, person, false, false, country);
  expect(result).toEqual({ passengerName, inValidDocMsg: '' });
});

it("says who can add a missing name to the employee's record", () => {
  // The method is called without its object, so it must not use `this`. The same holds for
  // `flight` below.
  const train = DocValidationUtils.getPassengerNameByDocType;
  expect(train('IdCard', english, false, true, 'CN').inValidDocMsg).toBe('需要在员工信息里加上中文名');
  expect(train('IdCard', english, false, false, 'CN').inValidDocMsg).toContain('请联系管理员');

  const flight = PassengerNameUtils.getPassengerNameByDocType;
  expect(flight(true, english, true, false).inValidDocMsg).toBe('请到员工信息里加上中文名才可以用身份证预订');
  expect(flight(true, english, false, true)).toEqual({ passengerName: '', inValidDocMsg: '' });
  expect(flight(true, english, false, false).inValidDocMsg).toContain('请联系管理员');
  expect(flight(false, chinese, false, true).inValidDocMsg).toBe(
    '请到员工信息里加上英文名才可以用该证件类型',
  );
});

const passport = { docType: 'Passport', docNo: 'E1' };
const old = { ...passport, expiredDate: '2020-01-01' };
const permit = { docType: 'HKMAPassCard', docNo: 'H1' };
// In the first row, the result is an ID card that isn't among the documents and has only a type. A
// passport can be picked though the allowed types lack it, and an expired one only if nothing
// better is there.
it.each([
  [[passport], true, ['IdCard', 'Passport'], { docType: 'IdCard' }],
  [[passport, permit], true, ['IdCard', 'HKMAPassCard'], permit],
  [[permit, passport], false, ['HKMAPassCard'], passport],
  [[old, permit], false, ['HKMAPassCard'], permit],
  [[old, passport], false, [], passport],
  [[old], false, [], old],
  [[], true, ['IdCard'], undefined],
])('picks a document from %j', (docs, preferIdCard, allowed, expected) => {
  expect(DocValidationUtils.getDefaultDoc(docs, preferIdCard, allowed)).toEqual(expected);
});

it('a domestic flight prefers an ID card of any age to a passport that has expired or lacks its date', () => {
  const card = { docType: 'IdCard', docNo: '1', expiredDate: '2019-01-01' };
  // The date lies far ahead, so that this passport is still valid whenever the test runs.
  const soonOver = { ...passport, expiredDate: '2099-05-01' };
  const pick = (employeeDocs: object[], day?: string) =>
    PassengerNameUtils.getDefaultDoc({ employeeDocs: employeeDocs as (typeof card)[] }, day);
  expect(pick([old, passport, card])).toBe(card);
  expect(pick([soonOver, card])).toBe(soonOver);
  // One day after its expiry date, `soonOver` no longer counts as valid, and the passport without
  // a date wins.
  expect(pick([soonOver, passport], '2099-05-02')).toBe(passport);
});

// The second number differs from the first only in its check digit, 1 instead of X, which is
// enough to reject it. A type without a name rule, such as Other, passes.
it.each([
  ['张三', 'IdCard', '11010519491231002X', ''],
  ['张三', 'IdCard', '110105194912310021', '身份证格式不对'],
  ['ZHANG', 'IdCard', '11010519491231002X', '身份证只能使用中文名'],
  ['张三', 'Passport', 'E1', '护照只能使用英文名'],
  ['张三', 'Other', 'E1', ''],
  ['张三', 'IdCard', '', '证件信息'],
])('checks the document of %s: %s %s', (name, docType, docNo, message) => {
  expect(DocValidationUtils.getDocValidationResult(name, docType, docNo)).toBe(message);
});

// Characters 7 to 14, 19491231, are the birthday. The 17th, 2, is even, which means female.
it('reads an identity number', () => {
  expect(IdCardUtils.getIdcardInfo('11010519491231002X')).toEqual({
    birthday: '1949-12-31',
    gender: 'Female',
  });
  expect(IdCardUtils.getIdcardInfo('1').birthday).toBe('undefined');
});
