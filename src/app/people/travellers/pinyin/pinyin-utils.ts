import { TextChecks } from '@app/shared/format/forms/text-checks';
import { ordinaryReadings, surnameReadings, traditionalReadings } from './name-readings';
import { PinyinDictionary } from './pinyin-dictionary';

const longestText = 20;

/**
 * Returns the pinyin of a character: one syllable for each way to read it, in the order of
 * `PinyinDictionary`.
 */
function translateCode(character: string): string[] {
  if (!character) return [];
  return PinyinDictionary.filter(([, listed]) => listed.includes(character)).map(([syllable]) => syllable);
}

const compoundReadings = new Map([
  ['长孙', 'zhangsun'],
  ['尉迟', 'yuchi'],
  ['長孫', 'zhangsun'],
  ['尉遲', 'yuchi'],
  ['万俟', 'moqi'],
  ['澹台', 'tantai'],
]);

/**
 * Surnames of two characters that `TextChecks` doesn't know. Those that could also be a surname of one
 * character and a given name are left out.
 */
const furtherSurnames =
  '司空 端木 呼延 万俟 澹台 淳于 申屠 濮阳 独孤 完颜 亓官 颛孙 漆雕 歐陽 司馬 諸葛 尉遲 長孫'.split(' ');

/**
 * Some characters are read differently in surnames: 单 is "shan", not "dan". If the caller of `toPinyin`
 * doesn't say whether the text is a surname, this function guesses. Most surnames have one character, and
 * `compoundReadings` contains surnames of two characters.
 */
const looksLikeSurname = (text: string): boolean => text.length === 1 || compoundReadings.has(text);

/** `PinyinDictionary` writes "ü" as "v", but passports write it as "yu". */
const asInPassports = (syllable: string): string => syllable.replace('v', 'yu');

const isChinese = (text: string): boolean => /\p{Script=Han}/u.test(text);

/**
 * Returns the pinyin of a name as passports write it: one word without tones. Empty if the text has no Chinese
 * characters, or one whose pinyin is unknown: the user types such a name, since airlines may refuse passengers
 * whose name is incomplete.
 */
function toPinyin(text: string | null | undefined, isSurname = looksLikeSurname(text ?? '')): string {
  if (!text || text.length > longestText || !isChinese(text)) return '';
  const read = (character: string): string =>
    (isSurname && surnameReadings.get(character)) ||
    (ordinaryReadings.get(character) ??
      translateCode(character)[0] ??
      traditionalReadings.get(character) ??
      '');
  const compound = isSurname && compoundReadings.get(text);
  if (compound) return compound;
  const characters = [...text];
  if (characters.some(character => isChinese(character) && !read(character))) return '';
  return characters
    .map(character => (TextChecks.isLetters(character) ? character : asInPassports(read(character))))
    .join('');
}

function splitCnName(name: string): [surname: string, givenName: string] {
  const isCompound = TextChecks.startsWithCompoundSurname(name) || furtherSurnames.includes(name.slice(0, 2));
  const length = name.length > 2 && isCompound ? 2 : 1;
  return [name.slice(0, length), name.slice(length)];
}

export const PinyinUtils = { toPinyin, translateCode, splitCnName };
