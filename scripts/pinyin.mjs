// Writes the two tables of src/app/people/travellers/pinyin from the readings of the pinyin-pro package.
// Run it by hand when the order or a reading below changes: node scripts/pinyin.mjs
import { writeFileSync } from 'node:fs';
import { pinyin, polyphonic } from 'pinyin-pro';

const folder = 'src/app/people/travellers/pinyin';
const target = `${folder}/pinyin-dictionary.ts`;

// A character with several readings is read by the first syllable that lists it, so the order is a rule of its own.
const syllables = `
a e ai ei xi yi an han ang ao wa yu niu o ba pa pi bi bai bo bei ban pan bin bang pang beng bao bu pu
mian po fan fu ben feng bian pian zhen biao piao huo bie min fen bing geng fang xian fou ca cha cai can
shen cen san cang zang chen cao ce ze zhai dao ceng zha chai ci zi cuo chan shan zhan xin lian chang
zhang chao zhao zhou che ju cheng rong sheng deng zhi zheng tang chi shi qi chuai tuo duo xue chong chou
qiu xiu chu tuan zhui chuan zhuan yuan cuan chuang zhuang chui chun zhun cu dun qu xu chuo zu ji cong
zong cou cui wei cun zuo zuan da dai tai ta dan lu tan ren jie yan dang tao tiao te de dei di ti tui you
dian tian zhu nian diao yao die she ye xie zhe ding diu ting dong tong zhong dou du duan dui rui yue tun
hui wu ya he wo en n er fa quan fei pei ping fo hu ga ge ha xia gai hai gan gang jiang hang gong hong
guang qiong gao hao li jia luo ke qia gei gen hen gou kou gu pai gua tou guai kuai guan wan ne gui jun
jiong jue gun hun guo hei kan heng mo peng hou hua huai huan xun huang nai luan qie jian nan qian qiang
xiang jiao zhuo qiao xiao si kai jin qin jing ying jiu zui juan suan yun qun ka kang keng kao ken yin
kong ku kua kui kuan kuang que kun kuo la lai lan lin lang liang lao mu le lei sui lie leng ling lia
liao liu lun lv lou mao long nong shuang shu shuai lve ma me mai man mi men mang meng miao mou miu mei
wen mie ming na nei nuo ruo nang nao ni nen neng nin niao nie niang ning nu nv ru nuan nve re ou pao pou
pen pie pin se qing zan shao sao sha xuan ran rang rao reng ri rou ruan run sa suo sai shui sang sen
seng shai shang xing shou shuo su shua shuan shun song sou sun teng tie tu wai wang weng zhua yang xiong
yo yong za zai zao zei zen zeng zhei zou zhuai zun dia nou
`
  .trim()
  .split(/\s+/);

// Readings that are settled, also where they are not the first in a dictionary.
const settled = new Map(
  `
孙 xun sun; 曾 ceng zeng; 单 chan shan dan; 彭 bang peng; 丁 zheng ding; 强 jiang qiang; 红 gong hong; 和 huo he
hu; 广 an guang; 六 lu liu; 长 chang zhang; 重 chong zhong; 解 jie xie; 区 qu ou; 仇 chou qiu; 查 cha zha; 朴 pu
po piao; 尉 yu wei; 乐 yue le; 沈 shen chen; 覃 tan qin; 翟 zhai di; 盖 he ge gai; 缪 mu liao miao mou miu; 参
can shen cen san
`
    .trim()
    .split(/;\s+/)
    .map(row => row.split(/\s+/))
    .map(([character, ...readings]) => [character, readings]),
);

// Names use these characters with their main reading only; a rare one that stands earlier would misspell them.
const onlyMain = new Set(
  `
伯卜甸度谷虹稽家见净楷亢能频屏齐乾浅趣渠雀芍射盛识食硕似宿隋提宛尾蔚吾校信行羊仰殷涌约助琢兹卒亟谌郦
茜莞菀蕃澍濯宓骠栎桁棣炅耆晟贲焘铤铫筠瞿靓喁峤崴汶潢矜蓼桧氏术属弹番繁纶绿革读苛旁角脚坏价祭拓冒毒佛
内底地填裳蛇跳喝淌倘泌柜傀括掺惮阚镐蔓揭称巷戌沌镡浒厂
`.replace(/\s/g, ''),
);

// The package's interjections without a vowel, under the nearest syllable of the table.
const rare = new Map([
  ['呒', ['wu']],
  ['唔', ['wu']],
  ['嗯', ['en', 'n']],
]);

const plain = { toneType: 'none', type: 'array', v: true };
function readingsOf(character) {
  const given = settled.get(character) ?? rare.get(character);
  if (given) return given;
  const readings = onlyMain.has(character) ? pinyin(character, plain) : polyphonic(character, plain)[0];
  return new Set([readings].flat().map(reading => reading.replace('ü', 'v')));
}

/** The characters of the common national set: two rows of bytes, as the standard arranges them. */
function* characters() {
  const decoder = new TextDecoder('gb2312');
  for (let row = 0xb0; row <= 0xf7; row++)
    for (let cell = 0xa1; cell <= 0xfe; cell++) {
      const character = decoder.decode(Uint8Array.of(row, cell));
      if (/^[\u4e00-\u9fa5]$/.test(character)) yield character;
    }
  yield '垚';
}

const table = new Map(syllables.map(syllable => [syllable, '']));
let severalReadings = 0;
for (const character of characters()) {
  const readings = [...readingsOf(character)].filter(reading => table.has(reading));
  if (!readings.length) throw new Error(`${character} has no reading`);
  if (readings.length > 1) severalReadings++;
  for (const reading of readings) table.set(reading, table.get(reading) + character);
}
for (const [syllable, listed] of table) if (!listed) throw new Error(`${syllable} has no character`);

writeFileSync(
  target,
  `// Written by scripts/pinyin.mjs.
const lines = \`
${[...table].map(([syllable, listed]) => syllable + listed).join('\n')}
\`;

/** Each syllable with the characters read so. The first syllable that lists a character is its reading. */
export const PinyinDictionary: readonly (readonly [syllable: string, characters: string])[] = [
  ...lines.matchAll(/([a-z]+)(.+)/g),
].map(([, syllable, characters]) => [syllable, characters]);
`,
);
console.log(
  `${target}: ${[...table.values()].join('').length} entries, ${severalReadings} with several readings`,
);

// The dictionary lists a character's readings in an order of its own. Names take the ordinary one of today, and a
// surname its own.
const ordinary = [];
const surnames = [];
// The package's first reading of these is a rare one.
const exceptions = '咀於啜';
for (const character of new Set([...table.values()].join(''))) {
  const listed = [...table].filter(([, characters]) => characters.includes(character)).map(([key]) => key);
  if (listed.length === 1 || exceptions.includes(character)) continue;
  const [today] = pinyin(character, plain);
  const [surname] = pinyin(character, { ...plain, surname: 'head' });
  if (today !== listed[0] && listed.includes(today)) ordinary.push(character + today);
  if (surname !== today) surnames.push(character + surname);
}
const lines = readings => readings.join(' ').replace(/(.{1,108})( |$)/g, '$1\n');
writeFileSync(
  `${folder}/name-readings.ts`,
  `// Written by scripts/pinyin.mjs.
const readings = (lines: string): ReadonlyMap<string, string> =>
  new Map(lines.match(/\\S+/g)!.map(entry => [entry[0], entry.slice(1)]));

/** Characters that are read otherwise today than by the first syllable that lists them. */
export const ordinaryReadings = readings(\`
${lines(ordinary)}\`);

/** Those read in their own way as a surname. */
export const surnameReadings = readings(\`
${lines(surnames)}\`);
`,
);
