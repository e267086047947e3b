import { PinyinDictionary } from './pinyin-dictionary';
import { PinyinUtils } from './pinyin-utils';

it.each([
  ['张三', 'ZHANG', 'SAN'],
  ['欧阳一', 'OUYANG', 'YI'],
  ['长孙一', 'ZHANGSUN', 'YI'],
  ['尉迟恭', 'YUCHI', 'GONG'],
  ['端木一鸣', 'DUANMU', 'YIMING'],
  ['万俟一', 'MOQI', 'YI'],
  // Characters that are rare outside names must be spelled, too, and so must traditional ones.
  ['王梓珺', 'WANG', 'ZIJUN'],
  ['禤祎喆', 'XUAN', 'YIZHE'],
  ['贠鋆䶮', 'YUN', 'YUNYAN'],
  ['陳麗華', 'CHEN', 'LIHUA'],
  ['單國強', 'SHAN', 'GUOQIANG'],
  ['歐陽樂', 'OUYANG', 'LE'],
  ['张三a', 'ZHANG', 'SANA'],
  ['李A', 'LI', ''],
  ['吕一·二 ', 'LYU', 'YIER'],
  ['买买提·艾力', 'MAI', 'MAITIAILI'],
  // A name with an unknown character stays empty: airlines may refuse an incomplete one.
  ['张建甡', 'ZHANG', ''],
  ['张𬱖建', 'ZHANG', ''],
  // Passports spell "ü" as "yu". A letter "v" that the user has typed stays.
  ['吕女', 'LYU', 'NYU'],
  ['虐略v', 'NYUE', 'LYUEV'],
  // Characters with several readings have the one that is usual in names.
  ['王信', 'WANG', 'XIN'],
  ['齐家伟', 'QI', 'JIAWEI'],
  ['阚晟', 'KAN', 'SHENG'],
])('spells %s as %s %s', (name, surname, givenName) => {
  const [first, rest] = PinyinUtils.splitCnName(name);
  const spelled = [PinyinUtils.toPinyin(first, true), PinyinUtils.toPinyin(rest, false)];
  expect(spelled.map(part => part.toUpperCase())).toEqual([surname, givenName]);
});

it('reads a character in a surname as a surname, and elsewhere as usual', () => {
  const read = (characters: string, isSurname: boolean) =>
    [...characters].map(character => PinyinUtils.toPinyin(character, isSurname)).join(' ');
  expect(read('孙曾丁彭单仇区查朴解盖翟缪沈覃', true)).toBe(
    'sun zeng ding peng shan qiu ou zha piao xie ge zhai miao shen qin',
  );
  expect(read('强红和广重乐单解尉长', false)).toBe('qiang hong he guang zhong le dan jie wei chang');
  expect(PinyinUtils.toPinyin('单')).toBe('shan');
});

it('returns the readings of a character in the order of the table', () => {
  const settled =
    '孙 xun sun;曾 ceng zeng;单 chan shan dan;彭 bang peng;丁 zheng ding;强 jiang qiang;红 gong hong;和 huo he hu;广 an guang;六 lu liu;长 chang zhang;重 chong zhong;解 jie xie;区 qu ou;仇 chou qiu;查 cha zha;朴 pu po piao;尉 yu wei;乐 yue le;沈 shen chen;覃 tan qin;翟 zhai di;盖 he ge gai;缪 mu liao miao mou miu;参 can shen cen san';
  for (const row of settled.split(';')) {
    const [character, ...readings] = row.split(' ');
    expect([character, ...PinyinUtils.translateCode(character)]).toEqual([character, ...readings]);
  }
  expect(PinyinUtils.translateCode('')).toEqual([]);
});

it('has every common character, and spells only short Chinese texts', () => {
  const characters = new Set(PinyinDictionary.flatMap(([, listed]) => [...listed]));
  expect([PinyinDictionary.length, characters.size]).toEqual([404, 6764]);
  for (const text of ['', '  ', null, 'Li', '123', '一'.repeat(21)]) {
    expect(PinyinUtils.toPinyin(text)).toBe('');
  }
  expect(PinyinUtils.toPinyin('一'.repeat(20))).toBe('yi'.repeat(20));
});
