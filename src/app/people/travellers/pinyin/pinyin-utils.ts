import { TextChecks } from '@app/shared/format/forms/text-checks';
import { PinyinDictionary } from './pinyin-dictionary';

const longestText = 20;

/** All syllables that list the character, in the order of the table. */
function translateCode(character: string): string[] {
  if (!character) return [];
  return PinyinDictionary.filter(([, listed]) => listed.includes(character)).map(([syllable]) => syllable);
}

/** Toneless pinyin in one word; empty for a text without Chinese characters. */
function toPinyin(text: string | null | undefined): string {
  if (!text || text.length > longestText || !/[\u4e00-\u9fa5]/.test(text)) return '';
  return text
    .split('')
    .map(unit => (TextChecks.isLetters(unit) ? unit : (translateCode(unit)[0] ?? '')))
    .join('');
}

function splitCnName(name: string): [surname: string, givenName: string] {
  const length = name.length > 2 && TextChecks.startsWithCompoundSurname(name) ? 2 : 1;
  return [name.slice(0, length), name.slice(length)];
}

export const PinyinUtils = { toPinyin, translateCode, splitCnName };
