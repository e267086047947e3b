/*
 * Checks the limits of the description and the choice of the sender's name.
 */
import { errorText } from '@app/shared/format/forms/error-texts';
import { contactNameOf, feedbackForm } from './feedback-form';

// Seven spaces exceed the minimum of 5 but still count as empty. The other rows lie on both sides
// of the limits: 4 and 5, 300 and 301.
it.each([
  ['', '必填项'],
  ['       ', '必填项'],
  ['没有收到', '最少输入5个字'],
  ['没有收到了', null],
  ['字'.repeat(300), null],
  ['字'.repeat(301), '最多输入300个字'],
])('the description "%s" has the error %s', (text, message) => {
  const { description } = feedbackForm().controls;
  description.setValue(text);
  expect(errorText(description.errors)).toBe(message);
});

// The last user has two surnames but no given name, so neither pair is complete.
it.each([
  [{ surnameCn: '林', givenNameCn: '知远', surnameEn: 'LIN', givenNameEn: 'ZHIYUAN' }, '林知远'],
  [{ surnameEn: 'LIN', givenNameEn: 'ZHIYUAN' }, 'ZHIYUAN/LIN'],
  [{ surnameCn: '林', surnameEn: 'LIN' }, ''],
])('names the sender of %o as "%s"', (names, name) => {
  expect(contactNameOf({ id: '', corpId: '', corpConfig: { corpType: 'SK' }, ...names })).toBe(name);
});
