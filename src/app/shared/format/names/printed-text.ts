import { withoutBlanks, withoutSyllableBlanks } from '../forms/blanks';
import { plainNumber } from '../forms/half-width';

/** Formats a document number as on the document: in capitals and without blanks. */
export const printedNumber = (text: string): string => plainNumber(text).toUpperCase();

/** Radicals that look like characters of names, but that `normalize` keeps. `characters` has their replacements. */
const radicals = '⺠⺩⻁⻄⻅⻆⻉⻋⻓⻔⻘⻙⻚⻛⻜⻝⻢⻣⻥⻦⻨⻩⻬⻮⻰';
const characters = '民王虎西见角贝车长门青韦页风飞食马骨鱼鸟麦黄齐齿龙';

/**
 * Replaces characters that only look like ordinary ones, such as "⾼" (U+2FBC) from a PDF file. Brackets and
 * dots stay as they are.
 */
const withRealLetters = (text: string): string =>
  text.replace(
    /[\p{L}\p{Script=Han}]/gu,
    letter => characters[radicals.indexOf(letter)] ?? letter.normalize('NFKC'),
  );

const startsChinese = (text: string): boolean => /^[\s\p{Cf}]*\p{Script=Han}/u.test(text);

/** Leaves only ordinary blanks between the words of an English name, since the name check accepts no others. */
const withPlainBlanks = (text: string): string =>
  withoutSyllableBlanks(text)
    .replace(/\p{Cf}/gu, '')
    .replace(/\s/g, ' ');

/** The dot in names such as "古丽·阿卜杜", and similar characters that users type instead. */
const dots = /[·•・･‧∙⋅]/g;

/**
 * Returns a Chinese name as it is on the ID card: "李　明" becomes "李明", and every kind of dot becomes "·". The
 * railways compare the name of a passenger with the ID card. Names with letters for rare characters, such as
 * "陈yan", count as Chinese. English names keep their capitals, small letters and blanks.
 */
export const printedName = (text: string): string =>
  (startsChinese(text) ? withRealLetters(withoutBlanks(text)) : withPlainBlanks(text)).replace(dots, '·');

export const withoutDots = (text: string): string => text.replace(dots, '');

/**
 * Gives one text for all spellings of a name, such as "Lin Zhiyuan" and "LIN/ZHIYUAN". Two records are compared
 * by it: the gateway may return a name in another spelling than the app has sent.
 */
export const comparableName = (name: string | null | undefined): string =>
  withoutDots((name ?? '').normalize('NFKC').replace(/[\s/]/g, '')).toUpperCase();
