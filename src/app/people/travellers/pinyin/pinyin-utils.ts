import { TextChecks } from '@app/shared/format/forms/text-checks';
import { ordinaryReadings, surnameReadings } from './name-readings';
import { PinyinDictionary } from './pinyin-dictionary';

const longestText = 20;

/** All syllables that list the character, in the order of the table. */
function translateCode(character: string): string[] {
  if (!character) return [];
  return PinyinDictionary.filter(([, listed]) => listed.includes(character)).map(([syllable]) => syllable);
}

const compoundReadings = new Map([
  ['长孙', 'zhangsun'],
  ['尉迟', 'yuchi'],
]);

/** A single character, or a compound surname, is taken for a surname unless the caller knows better. */
const isSurnameAlone = (text: string): boolean => text.length === 1 || compoundReadings.has(text);

/** Toneless pinyin in one word, as people spell their names today; empty for a text without Chinese characters. */
function toPinyin(text: string | null | undefined, isSurname = isSurnameAlone(text ?? '')): string {
  if (!text || text.length > longestText || !/[\u4e00-\u9fa5]/.test(text)) return '';
  const read = (character: string): string =>
    (isSurname && surnameReadings.get(character)) ||
    (ordinaryReadings.get(character) ?? translateCode(character)[0] ?? '');
  return (
    (isSurname && compoundReadings.get(text)) ||
    text
      .split('')
      .map(unit => (TextChecks.isLetters(unit) ? unit : read(unit)))
      .join('')
  );
}

function splitCnName(name: string): [surname: string, givenName: string] {
  const length = name.length > 2 && TextChecks.startsWithCompoundSurname(name) ? 2 : 1;
  return [name.slice(0, length), name.slice(length)];
}

export const PinyinUtils = { toPinyin, translateCode, splitCnName };
