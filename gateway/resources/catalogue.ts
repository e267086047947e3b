/*
 * Holds the gateway's reference data as text tables with one record per line, which `rows` cuts
 * into cells and small mapping functions turn into typed records. The budget units are computed
 * instead, by combining cities with offices, and `budgetUnitsOf` picks from them by the user's
 * employer. The insurance products are plain objects. The lists are built once, when the module
 * loads, and importers share them, so the records must not be changed by their users.
 */
import type {
  AirlineRecord,
  BankRecord,
  BudgetUnitRecord,
  InsuranceProduct,
  PlaneTypeRecord,
} from '../../src/app/shared/resources/records.ts';

/**
 * Cuts a table into lines and cells. The outer `trim` removes the line break after the opening
 * backtick, which would otherwise become an empty first record, and the inner one removes
 * indentation. Cells are separated by exactly one space: two in a row would give an empty cell and
 * shift the later columns.
 */
const rows = (table: string): string[][] =>
  table
    .trim()
    .split('\n')
    .map(line => line.trim().split(' '));

/**
 * The rest pattern collects the words after the second cell, since English names contain spaces:
 * `CZ 南方航空 China Southern Airlines` gives the code CZ, the Chinese name 南方航空 and the other three
 * words joined again. A space in the Chinese name would move its second half into the English
 * name.
 */
const airlines = (table: string): readonly AirlineRecord[] =>
  rows(table).map(([code, nameCn, ...english]) => ({ code, nameCn, nameEn: english.join(' ') }));

export const domesticAirlines = airlines(`
  CA 中国国航 Air China
  MU 东方航空 China Eastern Airlines
  CZ 南方航空 China Southern Airlines
  HU 海南航空 Hainan Airlines
  ZH 深圳航空 Shenzhen Airlines
  MF 厦门航空 Xiamen Airlines
  SC 山东航空 Shandong Airlines
  3U 四川航空 Sichuan Airlines
  FM 上海航空 Shanghai Airlines
  9C 春秋航空 Spring Airlines
  HO 吉祥航空 Juneyao Air
  KN 中国联合航空 China United Airlines
  GS 天津航空 Tianjin Airlines
  JD 首都航空 Capital Airlines
  8L 祥鹏航空 Lucky Air
  PN 西部航空 West Air
  EU 成都航空 Chengdu Airlines
  TV 西藏航空 Tibet Airlines
  KY 昆明航空 Kunming Airlines
  NS 河北航空 Hebei Airlines
  JR 幸福航空 Joy Air
  G5 华夏航空 China Express Airlines
  DZ 东海航空 Donghai Airlines
  QW 青岛航空 Qingdao Airlines
  DR 瑞丽航空 Ruili Airlines
  AQ 九元航空 9 Air
  FU 福州航空 Fuzhou Airlines
  GX 北部湾航空 GX Airlines
  UQ 乌鲁木齐航空 Urumqi Air
  Y8 金鹏航空 Suparna Airlines
  GJ 长龙航空 Loong Air
  GT 桂林航空 Air Guilin
  RY 江西航空 Jiangxi Air
  A6 湖南航空 Air Travel
  9H 长安航空 Air Changan
  LT 龙江航空 LongJiang Airlines
  GY 多彩贵州航空 Colorful Guizhou Airlines
  OQ 重庆航空 Chongqing Airlines
  BK 奥凯航空 Okay Airways
  9D 天骄航空 Genghis Khan Airlines
  CN 大新华航空 Grand China Air`);

export const foreignAirlines = airlines(`
  CX 国泰航空 Cathay Pacific
  HX 香港航空 Hong Kong Airlines
  UO 香港快运 HK Express
  NX 澳门航空 Air Macau
  CI 中华航空 China Airlines
  BR 长荣航空 EVA Air
  SQ 新加坡航空 Singapore Airlines
  TR 酷航 Scoot
  TG 泰国国际航空 Thai Airways
  FD 泰国亚洲航空 Thai AirAsia
  MH 马来西亚航空 Malaysia Airlines
  AK 亚洲航空 AirAsia
  D7 亚航长途 AirAsia X
  GA 印尼鹰航 Garuda Indonesia
  VN 越南航空 Vietnam Airlines
  VJ 越捷航空 VietJet Air
  PR 菲律宾航空 Philippine Airlines
  5J 宿务太平洋航空 Cebu Pacific
  NH 全日空 All Nippon Airways
  JL 日本航空 Japan Airlines
  MM 乐桃航空 Peach Aviation
  KE 大韩航空 Korean Air
  OZ 韩亚航空 Asiana Airlines
  7C 济州航空 Jeju Air
  EK 阿联酋航空 Emirates
  EY 阿提哈德航空 Etihad Airways
  QR 卡塔尔航空 Qatar Airways
  SV 沙特阿拉伯航空 Saudia
  TK 土耳其航空 Turkish Airlines
  AI 印度航空 Air India
  UL 斯里兰卡航空 SriLankan Airlines
  KC 阿斯塔纳航空 Air Astana
  HY 乌兹别克斯坦航空 Uzbekistan Airways
  OM 蒙古航空 MIAT Mongolian Airlines
  BA 英国航空 British Airways
  VS 维珍航空 Virgin Atlantic
  AF 法国航空 Air France
  KL 荷兰皇家航空 KLM
  LH 汉莎航空 Lufthansa
  LX 瑞士国际航空 Swiss
  OS 奥地利航空 Austrian Airlines
  SN 布鲁塞尔航空 Brussels Airlines
  AZ 意大利航空 ITA Airways
  IB 西班牙国家航空 Iberia
  TP 葡萄牙航空 TAP Air Portugal
  SK 北欧航空 SAS
  AY 芬兰航空 Finnair
  LO 波兰航空 LOT Polish Airlines
  SU 俄罗斯航空 Aeroflot
  AA 美国航空 American Airlines
  UA 美国联合航空 United Airlines
  DL 达美航空 Delta Air Lines
  HA 夏威夷航空 Hawaiian Airlines
  AC 加拿大航空 Air Canada
  AM 墨西哥航空 Aeromexico
  LA 南美航空 LATAM Airlines
  QF 澳洲航空 Qantas
  JQ 捷星航空 Jetstar
  NZ 新西兰航空 Air New Zealand
  FJ 斐济航空 Fiji Airways
  ET 埃塞俄比亚航空 Ethiopian Airlines
  KQ 肯尼亚航空 Kenya Airways
  MS 埃及航空 EgyptAir
  AT 摩洛哥皇家航空 Royal Air Maroc`);

/**
 * Only the first three cells of a line count, so neither the model nor the size class may contain
 * a space; a fourth cell would be dropped silently. `77W B777-300ER 大型机` gives the code 77W, the
 * name B777-300ER and the type 大型机.
 */
export const planeTypes: readonly PlaneTypeRecord[] = rows(`
  318 A318-100 中型机
  319 A319-100 中型机
  320 A320-200 中型机
  32N A320-neo 中型机
  321 A321-200 中型机
  32Q A321-neo 中型机
  332 A330-200 大型机
  333 A330-300 大型机
  339 A330-900 大型机
  359 A350-900 大型机
  351 A350-1000 大型机
  388 A380-800 大型机
  733 B737-300 中型机
  73G B737-700 中型机
  738 B737-800 中型机
  739 B737-900 中型机
  7M8 B737MAX-8 中型机
  744 B747-400 大型机
  748 B747-8 大型机
  752 B757-200 中型机
  763 B767-300 大型机
  772 B777-200 大型机
  77W B777-300ER 大型机
  788 B787-8 大型机
  789 B787-9 大型机
  919 C919-100 中型机
  909 C909-700 支线客机
  290 E190/195 支线客机
  E90 E190-100 支线客机
  E95 E195-200 支线客机
  CR9 CRJ-900 支线客机
  MA6 MA60 支线客机
  AT7 ATR72-600 小型机`).map(([code, name, type]) => ({ code, name, type }));

/** Banks that issue official cards to government employees, with the first digits of the card numbers. */
export const banks: readonly BankRecord[] = rows(`
  628288 ICBC 中国工商银行
  628268 ABC 中国农业银行
  628388 BOC 中国银行
  628366 CCB 中国建设银行
  628218 BCOM 交通银行
  628310 PSBC 中国邮政储蓄银行
  628362 CMB 招商银行
  628208 CITIC 中信银行
  628201 CEB 中国光大银行
  628258 CMBC 中国民生银行
  628212 CIB 兴业银行
  628222 SPDB 上海浦东发展银行
  628259 GDB 广发银行
  628296 PAB 平安银行
  628318 HXB 华夏银行
  628203 BOB 北京银行
  628230 BOS 上海银行
  628207 NBCB 宁波银行
  628242 NJCB 南京银行
  628236 HZCB 杭州银行
  628220 TCCB 天津银行
  628210 JSB 江苏银行`).map(([bin, nameEnShort, nameCn]) => ({
  bin,
  code: nameEnShort,
  nameCn,
  nameEnShort,
}));

/**
 * The position in this list determines the unit codes below: 公安局 at index 3 gets the suffix 004 in
 * each city. Append new offices at the end, because an insertion would renumber the units after
 * it.
 */
const offices = [
  '财政局',
  '教育局',
  '科技创新局',
  '公安局',
  '司法局',
  '人力资源和社会保障局',
  '生态环境局',
  '住房和建设局',
  '交通运输局',
  '卫生健康委员会',
  '审计局',
  '市场监督管理局',
];

/** Government units that can pay for official trips. */
export const budgetUnits: readonly BudgetUnitRecord[] = [
  ['1101', '北京市'],
  ['3101', '上海市'],
  ['4401', '广州市'],
  ['4403', '深圳市'],
  ['3299', '临江市'],
].flatMap(([city, cityName]) =>
  offices.map((office, index) => ({
    code: city + String(index + 1).padStart(3, '0'),
    name: cityName + office,
  })),
);

/**
 * Returns the government unit for which the user works (`own`), and other units that may pay for the user's
 * trips (`related`). In the demo data, these are all units of the city 临江.
 */
export function budgetUnitsOf(corporation?: string) {
  // The name must match in full, city included: 临江市公安局 finds the unit 3299004, while 公安局 alone or
  // a missing corporation leaves `own` undefined.
  const own = budgetUnits.find(({ name }) => name === corporation);
  // Comparing by identity works because `find` returned an element of this same array. For 临江市公安局
  // the other 11 units of the city remain; with an `own` from another city, or none, all 12 do.
  const related = budgetUnits.filter(unit => unit !== own && unit.code.startsWith('3299'));
  return { own, related };
}

/**
 * The `type` values are codes of `InsuranceType` in dictionary.ts, which has their display names,
 * so a new type needs an entry there too. The number at the end of each `code` repeats the price,
 * as in FLIGHT_DELAY_25 at 25.
 */
export const insurances: readonly (InsuranceProduct & { code: string })[] = [
  {
    code: 'FLIGHT_ACCIDENT_20',
    type: 'FlightAccident',
    price: 20,
    description: '航空意外身故、伤残最高赔付200万元；意外医疗最高赔付5万元。保障自登机起至离开舱门止。',
  },
  {
    code: 'FLIGHT_ACCIDENT_30',
    type: 'FlightAccidentPlus',
    price: 30,
    description: '航空意外身故、伤残最高赔付360万元；意外医疗最高赔付10万元。保障自登机起至离开舱门止。',
  },
  {
    code: 'FLIGHT_DELAY_25',
    type: 'FlightDelay',
    price: 25,
    description: '航班到达延误3小时以上赔付300元；航班取消赔付200元。无需提交材料，理赔款退回原支付账户。',
  },
  {
    code: 'TRAIN_ACCIDENT_10',
    type: 'TrainAccident',
    price: 10,
    description: '铁路意外身故、伤残最高赔付80万元；意外医疗最高赔付3万元。保障自检票进站起至出站止。',
  },
  {
    code: 'TRAVEL_50',
    type: 'Travel',
    price: 50,
    description: '境外旅行意外最高赔付100万元；医疗运送与救援最高50万元；行李延误8小时以上赔付500元。',
  },
];
