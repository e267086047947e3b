/*
 * Checks how `fitText` shortens or shrinks a text, with a stub that reports a fixed width instead
 * of measuring.
 */
import { fitText } from './fit-text';

/**
 * The capacity is (110 - 2 * 5) * 2 = 200 px. At 300 px, 20 * 200 / 300 rounds to 13 characters:
 * ten and the three dots.
 */
const box = {
  words: '一二三四五六七八九十甲乙丙丁戊己庚辛壬癸',
  maxWidth: 110,
  padding: 5,
  lines: 2,
  fontSize: 12,
};

it.each([
  // width of the text, what differs from `box` above, shown text, font size
  [150, {}, box.words, 12],
  [300, {}, '一二三四五六七八九十...', 12],
  [200, {}, '一二三四五六七八九十甲乙丙丁戊己庚...', 12],
  [4000, {}, '...', 12],
  [250, { scaleFontSize: true, fontSize: 20 }, box.words, 16],
  [400, { scaleFontSize: true }, box.words, 10],
  [150, { fontSize: 8 }, box.words, 10],
  [0, { words: '', maxWidth: 0 }, '', 12],
  [0, { maxWidth: 0 }, '...', 12],
  [0, { maxWidth: 0, scaleFontSize: true }, box.words, 10],
])('fits a text of %d px with %o', (width, change, text, fontSize) => {
  expect(fitText({ scaleFontSize: false, ...box, ...change }, () => width)).toEqual({ text, fontSize });
});
