import { PinyinDictionary } from './pinyin-dictionary';
import { PinyinUtils } from './pinyin-utils';

it.each([
  ['张三', 'ZHANG', 'SAN'],
  ['欧阳一', 'OUYANG', 'YI'],
  ['长孙一', 'CHANGXUN', 'YI'],
  ['长孙', 'CHANG', 'XUN'],
  ['张三a', 'ZHANG', 'SANA'],
  ['李A', 'LI', ''],
  ['吕一·二 ', 'LV', 'YIER'],
  // Ordinary names keep their ordinary reading.
  ['王信', 'WANG', 'XIN'],
  ['齐家伟', 'QI', 'JIAWEI'],
  ['阚晟', 'KAN', 'SHENG'],
])('spells %s as %s %s', (name, surname, givenName) => {
  const spelled = PinyinUtils.splitCnName(name).map(part => PinyinUtils.toPinyin(part).toUpperCase());
  expect(spelled).toEqual([surname, givenName]);
});

it('keeps the settled readings, the first one ahead', () => {
  const settled =
    '孙 xun sun;曾 ceng zeng;单 chan shan dan;彭 bang peng;丁 zheng ding;强 jiang qiang;红 gong hong;和 huo he hu;广 an guang;六 lu liu;长 chang zhang;重 chong zhong;解 jie xie;区 qu ou;仇 chou qiu;查 cha zha;朴 pu po piao;尉 yu wei;乐 yue le;沈 shen chen;覃 tan qin;翟 zhai di;盖 he ge gai;缪 mu liao miao mou miu;参 can shen cen san';
  for (const row of settled.split(';')) {
    const [character, ...readings] = row.split(' ');
    expect([character, ...PinyinUtils.translateCode(character)]).toEqual([character, ...readings]);
  }
  expect(PinyinUtils.translateCode('')).toEqual([]);
});

it('knows every common character and spells nothing it should not', () => {
  const characters = new Set(PinyinDictionary.flatMap(([, listed]) => [...listed]));
  expect([PinyinDictionary.length, characters.size]).toEqual([404, 6764]);
  for (const text of ['', '  ', null, 'Li', '123', '一'.repeat(21)]) {
    expect(PinyinUtils.toPinyin(text)).toBe('');
  }
  expect(PinyinUtils.toPinyin('一'.repeat(20))).toBe('yi'.repeat(20));
});
