// Writes the tables in src/app/people/travellers/pinyin, which turn Chinese names into Latin letters. Their
// readings come from the package pinyin-pro. Run this by hand after changing a syllable or a reading below:
// node scripts/pinyin.mjs
import { writeFileSync } from 'node:fs';
import { pinyin, polyphonic } from 'pinyin-pro';

const folder = 'src/app/people/travellers/pinyin';
const target = `${folder}/pinyin-dictionary.ts`;

// All syllables that the app knows. Their order matters: a character with several readings gets the one that
// comes first here, unless `ordinary` or `surnames` below names another.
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

// For these characters, use these readings and not those from the package `pinyin-pro`.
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

// In names, these characters have only their main reading. The dictionary that this script writes doesn't
// contain their other readings.
const onlyMain = new Set(
  `
伯卜甸度谷虹稽家见净楷亢能频屏齐乾浅趣渠雀芍射盛识食硕似宿隋提宛尾蔚吾校信行羊仰殷涌约助琢兹卒亟谌郦
茜莞菀蕃澍濯宓骠栎桁棣炅耆晟贲焘铤铫筠瞿靓喁峤崴汶潢矜蓼桧氏术属弹番繁纶绿革读苛旁角脚坏价祭拓冒毒佛
内底地填裳蛇跳喝淌倘泌柜傀括掺惮阚镐蔓揭称巷戌沌镡浒厂
`.replace(/\s/g, ''),
);

// These interjections have no vowel, so none of the syllables above fits. Use the most similar ones.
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

/**
 * Yields the Chinese characters that stand in the given rows and cells of an encoding, such as "gb2312". The
 * first byte of a character is its row, the second its cell.
 */
function* charactersOf(encoding, [firstRow, lastRow], cells) {
  const decoder = new TextDecoder(encoding);
  for (let row = firstRow; row <= lastRow; row++)
    for (const [first, last] of cells)
      for (let cell = first; cell <= last; cell++) {
        const character = decoder.decode(Uint8Array.of(row, cell));
        if (/^[\u4e00-\u9fa5]$/.test(character)) yield character;
      }
}

const commonCells = [0xa1, 0xfe];
const common = [...charactersOf('gb2312', [0xb0, 0xf7], [commonCells]), '垚'];

const table = new Map(syllables.map(syllable => [syllable, '']));
let severalReadings = 0;
for (const character of common) {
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

/**
 * Each pinyin syllable with its characters. If several rows list a character, the first row counts. If the
 * first row has a rare pinyin, the app uses the usual one from \`ordinaryReadings\` instead.
 */
export const PinyinDictionary: readonly (readonly [syllable: string, characters: string])[] = [
  ...lines.matchAll(/([a-z]+)(.+)/g),
].map(([, syllable, characters]) => [syllable, characters]);
`,
);
console.log(
  `${target}: ${[...table.values()].join('').length} entries, ${severalReadings} with several readings`,
);

// If `table` lists a character under several syllables, the app reads it by the first one. That can be a rare
// reading. `ordinary` then has the usual reading, and `surnames` the reading in surnames.
const ordinary = [];
const surnames = [];
// For these characters, `pinyin` returns readings that are wrong in names. So the loop skips them, and the
// app uses the first syllable under which `table` lists them: "ju", "yu" and "chuai".
const exceptions = '咀於啜';
for (const character of new Set([...table.values()].join(''))) {
  const listed = [...table].filter(([, characters]) => characters.includes(character)).map(([key]) => key);
  if (listed.length === 1 || exceptions.includes(character)) continue;
  const [usual] = pinyin(character, plain);
  const [surname] = pinyin(character, { ...plain, surname: 'head' });
  if (usual !== listed[0] && listed.includes(usual)) ordinary.push(character + usual);
  if (surname !== usual) surnames.push(character + surname);
}
// Characters of given names that `table` lacks. The code below adds their readings. Without a reading, a
// character would be missing from the name on a ticket.
const chosenForNames = `
玥珺璟祎喆赟昉旻彧晢翀翚芃瑄暐旸暘濛燊犇弢惇偲堃珅琇琎珪玚玙玘玗珣珽珹琀琁琤琭琯琲琸瑀瑆瑒瑔瑧瑨瑱璆璈璘璠璥璪璬
璲瓅瓘祐祾禔禛禤禥翯翾昇昪昺昽昳晅晊晙晛晞晫晳暅暎暻曈曌煐煓煕煚熇熲熺燏燚炘炆炑焌焜焮垕垟埈埇堉墡奭妘妧姈姞姮娍
婳媖媞媺嫕嫚嬿孖宬峣崟嵚廙弇彣忞悰愔慜憓揚斅朤杋杕杙栐栒梣梽棻棽楙楒榞橞汭沄沚沨泂泩洢洣洺浟浡浥浭浲淏淯渼湉湑湜
湲溁溦滈滪漖漷潽澔澂澴瀞烜烺甪畯睟矞禵秾竑簃絜纮缊翃翛脩舲虓衎褀訚訢谞赑赪跶辀迺钖钘铻锜镕镠闿隺雱霂霨韡頔颋颙飏
飔飖騄驎骉骎骕骙骦髙鸑鹍鹓鹔鹮龑龢伃伋佖佺侁俍俙倧偀傃傒僡卲囧壵奡奣奫劼勍勔俶倢倓倞偁傕儁锳锠锽屾峂峃峘峧崚嶓巘
帡惪愃愭慥扆掞揾敔斿旘昫暕暠梾棨棫棪楩榃榑槃槚橚橦櫆毐氿沇沕沘沺泃泇泚泜洨洴浐浰涘涢淩渟渰湋湝湣溇溍溵滃滉滍滫漴
漹潏潓澥濋濩瀍瀔瀼灊炁炟炣炤炩烔烝烠烶焆焞煃煋煟煴煶熜熥爔爚爟玓玔玕玞玠玡玦玭玱玶玹珋珌珒珖珫珮珰珵珷珸琫瑂瑅瑑
瑢瑳璒璮璱瓀瓖畬皝皞盉眆眘眬睎瞾磻礽祇禋穉筜筼箓箖縢縯繄纁纻羑翂翈翙翷聡芣芼蒨蒻蓂蔿蕰薁藟蘘渶滎淽潾瀅頲頫骍骃屼
陞陽喬堯暉瑋偉閆媯婍婞婠婤婥婼媄媗媱嫄嫈嫤嬅嬛嬜孏姵姖姌娸旼旽昍昰晇晈晧晪晹暟曚曨棐楀楉橒凊叡啟鋆贠䶮
`;
const settledInNames = new Map([
  ['嬛', 'huan'],
  ['瑒', 'yang'],
  ['絜', 'jie'],
  ['贠', 'yun'],
  ['賁', 'ben'],
]);
const known = new Set([...table.values()].join(''));
const nameReading = character => settledInNames.get(character) ?? pinyin(character, plain)[0];
const names = [...new Set(chosenForNames.replace(/\s/g, ''))]
  .filter(character => !known.has(character))
  .map(character => character + nameReading(character));

// The traditional characters that are common in Taiwan and Hong Kong, by their reading. In the encoding Big5,
// the common characters stand in the rows 0xa4 to 0xc6.
const traditional = new Map();
for (const character of charactersOf('big5', [0xa4, 0xc6], [[0x40, 0x7e], commonCells])) {
  if (known.has(character) || chosenForNames.includes(character)) continue;
  const reading = nameReading(character);
  traditional.set(reading, (traditional.get(reading) ?? '') + character);
}
surnames.push(...'單shan 區ou 員yun 樂yue 蓋ge 繆miao'.split(' '));
const lines = readings => readings.join(' ').replace(/(.{1,108})( |$)/g, '$1\n');
writeFileSync(
  `${folder}/name-readings.ts`,
  `// Written by scripts/pinyin.mjs.
const readings = (lines: string): ReadonlyMap<string, string> =>
  new Map(lines.match(/\\S+/g)!.map(entry => [entry[0], entry.slice(1)]));

/** The usual pinyin of some characters: \`PinyinDictionary\` lacks them, or lists a rare pinyin first. */
export const ordinaryReadings = readings(\`
${lines([...ordinary, ...names])}\`);

/** The readings of characters that sound different in a surname. */
export const surnameReadings = readings(\`
${lines(surnames)}\`);

/** The reading of each traditional character. */
export const traditionalReadings: ReadonlyMap<string, string> = new Map(
  \`
${lines([...traditional].map(([reading, characters]) => reading + characters))}\`
    .match(/\\S+/g)!
    .flatMap(entry => {
      const [, reading, characters] = /([a-z]+)(.+)/.exec(entry)!;
      return [...characters].map((character): [string, string] => [character, reading]);
    }),
);
`,
);
