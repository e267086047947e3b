/*
 * Gives each city the districts, business zones, metro stations, railway stations, airports and
 * sights by which hotels are searched, with a point for each. Busy cities take their texts from a
 * table; the others get a few general names, placed around their airport or a made-up centre.
 * placesOf builds a city with describe on first use and then keeps it. Points that aren't known
 * are derived from pseudoRandom with fixed words, so they stay the same from one run to the next
 * and distances to them are stable.
 */
import { readFileSync } from 'node:fs';
import type { HotelCityBaseInfo } from '../../src/app/shared/resources/records.ts';
import type { HotelTipWordType } from '../../src/app/hotel/hotel-constants.ts';
import { pseudoRandom } from '../pseudo-random.ts';
import { domesticAirports } from '../resources/airports.ts';
import { cities } from '../resources/cities.ts';
import type { City } from '../resources/cities.ts';
import { trainStations } from '../resources/stations.ts';

/**
 * Degrees, with the longitude first, as in the table.
 */
export interface Point {
  lon: number;
  lat: number;
}

/**
 * Of the places made here, only districts have a `code`; the rest are known by name and type.
 */
export interface Place {
  name: string;
  type: HotelTipWordType;
  code?: string;
  point: Point;
}

/**
 * The cities with most hotels, one in each line. " | " separates the columns: first the city's name with its
 * longitude and latitude, then its business zones, then its sights. Each further column is a metro line with
 * some of its stations.
 */
const busyTable = `
北京 116.404 39.915 | 国贸 望京 中关村 金融街 王府井 亦庄 三里屯 丽泽商务区 | 故宫博物院 国家会议中心 首都图书馆 | 1号线 复兴门 西单 天安门东 王府井 建国门 国贸 大望路 四惠 | 4号线 北京南站 宣武门 西四 西直门 国家图书馆 中关村 圆明园 | 10号线 知春路 牡丹园 北土城 太阳宫 亮马桥 呼家楼 双井 潘家园
上海 121.480 31.236 | 外滩 陆家嘴 静安寺 徐家汇 虹桥枢纽 张江 五角场 漕河泾 | 豫园 国家会展中心 上海科技馆 | 2号线 虹桥火车站 中山公园 静安寺 人民广场 南京东路 陆家嘴 世纪公园 张江高科 | 9号线 漕河泾开发区 宜山路 徐家汇 打浦桥 小南门 商城路 世纪大道 | 10号线 虹桥路 交通大学 新天地 豫园 四川北路 同济大学 五角场
广州 113.271 23.135 | 珠江新城 天河体育中心 琶洲会展 北京路 白云新城 番禺广场 | 广州塔 广交会展馆 陈家祠 | 1号线 西塱 陈家祠 公园前 东山口 体育西路 体育中心 广州东站 | 3号线 番禺广场 大石 客村 广州塔 珠江新城 石牌桥 岗顶 | 8号线 凤凰新村 昌岗 鹭江 客村 磨碟沙 新港东 琶洲
深圳 114.064 22.548 | 福田中心区 南山科技园 华强北 罗湖口岸 前海 蛇口 宝安中心 | 深圳会展中心 世界之窗 莲花山公园 | 1号线 罗湖 国贸 科学馆 华强路 会展中心 车公庙 世界之窗 高新园 | 2号线 海上世界 后海 科苑 深大北 侨城北 景田 市民中心 | 11号线 福田 车公庙 后海 前海湾 宝安 机场
杭州 120.219 30.259 | 西湖 武林广场 钱江新城 滨江高新区 未来科技城 萧山市区 | 西湖断桥 杭州国际博览中心 灵隐寺 | 1号线 滨和路 近江 城站 龙翔桥 武林广场 西湖文化广场 火车东站 | 2号线 人民广场 钱江世纪城 庆菱路 凤起路 丰潭路 三坝 | 5号线 金星 创景路 良睦路 萍水街 大运河 城站
成都 104.071 30.663 | 春熙路 天府广场 高新区软件园 宽窄巷子 金融城 锦里 东客站 双流机场 | 环球中心 大熊猫繁育研究基地 世纪城国际会展中心 | 1号线 升仙湖 骡马市 天府广场 省体育馆 火车南站 金融城 世纪城 天府五街 | 2号线 犀浦 茶店子客运站 人民公园 春熙路 东门大桥 牛市口 成都东客站 | 3号线 动物园 红星桥 新南门 衣冠庙 高升桥 红牌楼
南京 118.797 32.060 | 新街口 夫子庙 河西奥体 南京南站 江北新区 仙林 | 中山陵 南京国际博览中心 总统府 | 1号线 迈皋桥 南京站 玄武门 鼓楼 新街口 三山街 安德门 南京南站 | 2号线 油坊桥 奥体东 集庆门大街 上海路 大行宫 明故宫 仙林中心 | 3号线 泰冯路 鸡鸣寺 浮桥 夫子庙 大明路 诚信大道
武汉 114.311 30.598 | 江汉路 光谷 楚河汉街 武汉天地 汉口火车站 东湖 | 黄鹤楼 武汉国际博览中心 湖北省博物馆 | 1号线 汉口北 黄浦路 大智路 循礼门 利济北路 宗关 | 2号线 汉口火车站 江汉路 积玉桥 中南路 街道口 光谷广场 | 4号线 武汉火车站 岳家嘴 楚河汉街 武昌火车站 钟家村 王家湾
西安 108.946 34.347 | 钟楼 小寨 大雁塔 高新区 曲江 西安北站 | 大唐不夜城 秦始皇帝陵博物院 西安国际会展中心 | 1号线 后卫寨 汉城路 玉祥门 北大街 五路口 长乐坡 | 2号线 北客站 行政中心 龙首原 钟楼 小寨 会展中心 | 3号线 鱼化寨 科技路 吉祥村 大雁塔 青龙寺 胡家庙
重庆 106.551 29.563 | 解放碑 观音桥 南坪 沙坪坝 江北嘴 重庆北站 | 洪崖洞 重庆国际博览中心 磁器口古镇 | 1号线 小什字 较场口 两路口 大坪 石桥铺 沙坪坝 | 2号线 临江门 大溪沟 李子坝 袁家岗 杨家坪 | 3号线 四公里 南坪 牛角沱 观音桥 重庆北站 江北机场
天津 117.210 39.142 | 滨江道 小白楼 五大道 天津站 梅江 滨海新区 | 天津之眼 梅江会展中心 古文化街 | 1号线 刘园 西站 西北角 营口道 小白楼 土城 | 3号线 天津站 和平路 营口道 天塔 红旗南路 华苑 | 9号线 天津站 直沽 新立 市民广场
苏州 120.585 31.299 | 观前街 金鸡湖 狮山 苏州北站 独墅湖 新区科技城 | 拙政园 苏州国际博览中心 虎丘 | 1号线 木渎 狮子山 广济南路 乐桥 临顿路 东方之门 钟南街 | 2号线 苏州北站 苏州火车站 石路 石湖东路 | 4号线 北寺塔 乐桥 三元坊 团结桥 红庄
长沙 112.939 28.228 | 五一广场 梅溪湖 河西大学城 长沙南站 开福寺 | 橘子洲 湖南省博物馆 长沙国际会展中心 | 1号线 开福区政府 五一广场 侯家塘 省政府 尚双塘 | 2号线 梅溪湖西 溁湾镇 五一广场 长沙火车站 长沙火车南站 | 4号线 月亮岛西 湖南大学 侯家塘 圭塘
郑州 113.625 34.747 | 二七广场 郑东新区CBD 花园路 郑州东站 高新区 | 河南博物院 郑州国际会展中心 黄河风景名胜区 | 1号线 河南工业大学 碧沙岗 二七广场 会展中心 郑州东站 | 2号线 刘庄 关虎屯 紫荆山 陇海东路 南四环 | 5号线 经北二路 黄河路 月季公园 京广南路
青岛 120.383 36.067 | 五四广场 台东 崂山 青岛北站 黄岛 李村 | 栈桥 青岛国际会议中心 八大关 | 2号线 芝泉路 五四广场 浮山所 海川路 苗岭路 | 3号线 青岛站 人民会堂 五四广场 错埠岭 李村 青岛北站 | 11号线 苗岭路 青岛二中 海洋大学
厦门 118.089 24.480 | 中山路 火车站万象城 会展中心 五缘湾 集美 软件园 | 鼓浪屿 厦门国际会展中心 南普陀寺 | 1号线 镇海路 将军祠 文灶 莲花路口 火炬园 厦门北站 | 2号线 天竺山 海沧行政中心 体育中心 软件园二期 五缘湾 | 3号线 厦门火车站 湖滨东路 双十中学 湖里创新园`;

/**
 * One line of the table after parsing; `middle` is the centre around which the city's places are
 * laid out.
 */
interface CityTexts {
  middle: Point;
  zones: string[];
  sights: string[];
  lines: { name: string; stations: string[] }[];
}

const busy = new Map(
  busyTable
    .trim()
    .split('\n')
    .map((line): [string, CityTexts] => {
      // Cells are split at single spaces, so no name may contain one, and a doubled space would
      // add an empty name. For 北京 the head becomes the name, "116.404" and "39.915", and in a
      // metro column the first word, such as 1号线, is the line and the rest are its stations.
      const [head, zones, sights, ...lines] = line.split(' | ').map(cell => cell.split(' '));
      const [city, lon, lat] = head;
      return [
        city,
        {
          middle: { lon: Number(lon), lat: Number(lat) },
          zones,
          sights,
          lines: lines.map(([name, ...stations]) => ({ name, stations })),
        },
      ];
    }),
);

/**
 * Goes by name, so the table must spell a city as the city list does.
 */
export const isBusy = (city: City): boolean => busy.has(city.name);

/** The point at this distance and in this direction from another one. */
function beside({ lon, lat }: Point, kilometres: number, angle: number): Point {
  // A degree of latitude is about 111.2 km. The angle is in radians, from east towards north, and
  // a negative distance goes the opposite way. Degrees of longitude shrink with the cosine of the
  // latitude, hence the division below: 10 km is 0.0899 degrees northwards, but 0.1172 degrees
  // eastwards at the latitude of 北京.
  const degrees = kilometres / 111.2;
  // Six decimals are exact to about 11 cm.
  const round = (value: number) => Math.round(value * 1e6) / 1e6;
  return {
    lon: round(lon + (degrees * Math.cos(angle)) / Math.cos((lat * Math.PI) / 180)),
    lat: round(lat + degrees * Math.sin(angle)),
  };
}

/**
 * A random point, at most `kilometres` away from `point`. `words` are the seed: the same words always give
 * the same point.
 */
export const around = (point: Point, kilometres: number, ...words: (string | number)[]): Point =>
  beside(
    point,
    (kilometres * (pseudoRandom(...words, 'far') % 100)) / 100,
    (pseudoRandom(...words, 'way') % 628) / 100,
  );

/**
 * Kilometres between two points, treating the ground as flat, which is close enough within a city.
 * It reverses the arithmetic of `beside` with the latitude of `a`, so swapping the points can
 * change the result very slightly.
 */
export function distance(a: Point, b: Point): number {
  const east = (a.lon - b.lon) * Math.cos((a.lat * Math.PI) / 180);
  return Math.hypot(east, a.lat - b.lat) * 111.2;
}

interface AreaNode {
  code: string;
  name: string;
  children?: AreaNode[];
}
/**
 * Read from disk on the first request for a city's counties, then kept for the life of the
 * process.
 */
let areas: AreaNode[] | undefined;

/** The districts of a city, or the towns of a county-level city, from the app's list of division codes. */
function countiesOf({ code }: City): { name: string; code: string }[] {
  areas ??= JSON.parse(
    readFileSync(new URL('../../src/assets/json/area.json', import.meta.url), 'utf8'),
  ) as AreaNode[];
  let nodes: AreaNode[] = areas;
  // Goes down the tree by the first two, four and six digits of the code. A level that isn't found
  // is passed over and keeps the nodes reached so far: for 510100 the first two steps lead to the
  // city's districts, and if none of them has the full code, these are the result. A county-level
  // city is itself found at six digits, so its own children are returned.
  for (const length of [2, 4, 6]) {
    const node = nodes.find(one => one.code === code.slice(0, length));
    if (node) nodes = node.children ?? [];
  }
  // At most 24 entries. The node's code is renamed because `code` is already the city's.
  return nodes.slice(0, 24).map(({ name, code: own }) => ({ name, code: own }));
}

/**
 * The centre of a city that isn't in the table: its first airport, or else a point drawn from the
 * city code, with a longitude from 104 to just under 118 and a latitude from 24 to just under 40.
 */
function middleOf(city: City): Point {
  const airport = domesticAirports.find(({ cityName }) => cityName === city.name);
  if (airport) return { lon: airport.longitude, lat: airport.latitude };
  return {
    lon: 104 + (pseudoRandom(city.code, 'lon') % 1400) / 100,
    lat: 24 + (pseudoRandom(city.code, 'lat') % 1600) / 100,
  };
}

/**
 * `info` is what the app is sent for its filters, and `places` has the points to measure from.
 * Both must use the same names, as most places have no code to match them by.
 */
export interface CityPlaces {
  middle: Point;
  info: HotelCityBaseInfo;
  /** All places by which a hotel search can be filtered. Sights have the type "Poi". */
  places: Place[];
}

/** A city for which the gateway returns no business zones, for tests. */
const plainCity = '黄山';

/**
 * Collects the names first, then gives them points, and at the end puts them into the two forms of
 * the result.
 */
function describe(city: City): CityPlaces {
  const texts = busy.get(city.name);
  const middle = texts?.middle ?? middleOf(city);
  const zones = texts?.zones ?? (city.name === plainCity ? [] : ['市中心', '高铁新城']);
  const counties = countiesOf(city);
  const lines = texts?.lines ?? [];
  const railways = trainStations
    .filter(({ cityName }) => cityName === city.name)
    .map(({ name }) => `${name}站`);
  const airports = domesticAirports.filter(({ cityName }) => cityName === city.name);
  const coaches = [`${city.name}客运中心`, `${city.name}汽车南站`];
  // The type isn't part of the seed. A business zone and a railway station with the same name
  // therefore lie in the same direction, at distances in the ratio 6 to 7.
  const near = (type: HotelTipWordType, kilometres: number) => (name: string) => ({
    name,
    type,
    point: around(middle, kilometres, city.code, name),
  });
  // One point for each station name, even if several lines stop there.
  const points = new Map<string, Point>();
  lines.forEach(({ stations }, line) =>
    stations.forEach((name, index) => {
      // Stations are 1.8 km apart, with the line's midpoint on the city centre. For eight stations
      // the positions run from -6.3 to 6.3 km.
      const along = (index - (stations.length - 1) / 2) * 1.8;
      // The first line that names a station fixes its point: 客村 in 广州 keeps its place on 3号线 when
      // 8号线 comes to it. Lines run both ways from the centre, so their angles are spread over half
      // a turn: 0.4, 1.45 and 2.49 radians for three lines.
      if (!points.has(name)) points.set(name, beside(middle, along, (line * Math.PI) / lines.length + 0.4));
    }),
  );
  const hubs = [
    { typeName: 'RailwayStation', hotPorts: railways.map(name => ({ name })) },
    { typeName: 'ExaminationPoint', hotPorts: coaches.map(name => ({ name })) },
    { typeName: 'Airport', hotPorts: airports.map(({ name }) => ({ name: `${city.name}${name}` })) },
    // Real responses also contain places of this type, which the app ignores.
    { typeName: 'Hospital', hotPorts: [{ name: `${city.name}市第一人民医院` }] },
  ];
  // Zones and metros are left out altogether when there are none, since spreading 0 adds nothing,
  // and empty groups of hubs are dropped too. A station on two lines has two codes in `metros` but
  // one entry in `places`. The district angles of 1.05 radians make the first six go once round
  // the centre.
  return {
    middle,
    info: {
      counties,
      ...(zones.length && { businessZones: zones.map(nameCn => ({ nameCn })) }),
      ...(lines.length && {
        metros: lines.map(({ name, stations }, line) => ({
          name,
          stations: stations.map((station, index) => ({
            name: station,
            code: `${city.code}-${line}-${index}`,
          })),
        })),
      }),
      hotPorts: hubs.filter(({ hotPorts }) => hotPorts.length),
    },
    places: [
      ...counties.map(({ name, code }, index) => ({
        name,
        code,
        type: 'District' as const,
        // The first six districts are central; the others are farther out.
        point: beside(middle, index < 6 ? 2.5 : 15, index * 1.05),
      })),
      ...zones.map(near('BusinessZone', 6)),
      ...[...points].map(([name, point]) => ({ name, point, type: 'MetroStation' as const })),
      ...railways.map(near('RailwayStation', 7)),
      ...coaches.map(near('ExaminationPoint', 7)),
      ...airports.map(({ name, longitude, latitude }) => ({
        name: `${city.name}${name}`,
        type: 'Airport' as const,
        point: { lon: longitude, lat: latitude },
      })),
      ...(texts?.sights ?? [`${city.name}博物馆`]).map(near('Poi', 6)),
    ],
  };
}

/**
 * By city code. Callers share the stored object, so a change made to it would show up in later
 * answers.
 */
const known = new Map<string, CityPlaces>();

export function placesOf(city: City): CityPlaces {
  let found = known.get(city.code);
  if (!found) known.set(city.code, (found = describe(city)));
  return found;
}

const byCode = new Map(cities.map(city => [city.code, city]));
/**
 * Undefined for a code that isn't in the city list, so callers must allow for that.
 */
export const cityOfCode = (code: string): City | undefined => byCode.get(code);
