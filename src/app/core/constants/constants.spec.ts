/*
 * Tests patterns of `AppRegex` with texts on both sides of their limits, such as 50 and 51 letters
 * for `enName`.
 */
import { AppRegex } from '.';

/**
 * Accepts patterns stored as strings, too.
 */
const matches = (pattern: RegExp | string, text: string) => new RegExp(pattern).test(text);

it.each<[keyof typeof AppRegex, string[], string[]]>([
  ['pureCN', ['张三', '张三San'], ['San张', '张 三']],
  [
    'password',
    ['abcd1234', 'abcd!@#$', '1234567890abcdef'],
    ['12345678', 'abcdefgh', '!@#$%^&*', 'abc1234', '1234567890abcdefg'],
  ],
  ['mobile', ['13800000000'], ['23800000000', '1380000000', '138000000000']],
  ['registrationNo', ['1'.repeat(15), 'A'.repeat(18), 'a'.repeat(20)], ['1'.repeat(16)]],
  ['enName', ['a'.repeat(50)], ['a'.repeat(51), '张']],
  ['indentifyRegx', ['13800000000', '李雷@example.com'], ['example.com', '1380000000']],
  ['telRegx', ['+86-0755-12345678', '1234567'], ['123456']],
])('the pattern %s accepts valid and rejects invalid texts', (name, good, bad) => {
  // Comparing the leftover texts with an empty list makes a failure show which ones were
  // misjudged.
  expect(good.filter(text => !matches(AppRegex[name], text))).toEqual([]);
  expect(bad.filter(text => matches(AppRegex[name], text))).toEqual([]);
});
