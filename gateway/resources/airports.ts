/*
 * Holds the airport data and the search over it. When the module loads, `rows` cuts two text
 * tables into cells, and each table is mapped to `Airport` records. Domestic rows take their
 * pinyin and inner city code from the shared city list, while foreign rows carry everything
 * themselves. `airports` joins both lists, domestic first, and `searchAirports` ranks whichever
 * list the caller passes in. Table order matters, because it decides between equal matches.
 */
import type { AirportRecord } from '../../src/app/shared/resources/records.ts';
import { cityNamed, spelling } from './cities.ts';

/** An airport with the fields that the app reads, and with its position and time zone. */
export interface Airport extends AirportRecord {
  /**
   * The Chinese name without the city, so a search by city has to use `cityName`.
   */
  name: string;
  /**
   * Shared by all airports of a city: PEK and PKX both have BJS. It can differ from the code of
   * every airport there, as TYO does for NRT and HND.
   */
  cityCode: string;
  /**
   * For domestic airports this is also the key into the city list, so it must be spelt exactly as
   * it is there.
   */
  cityName: string;
  /**
   * In decimal degrees, negative south of the equator: Sydney has -33.933.
   */
  latitude: number;
  /**
   * In decimal degrees, negative west of Greenwich: Los Angeles has -118.408.
   */
  longitude: number;
  /**
   * An IANA zone name. Each domestic airport gets Asia/Shanghai, even one as far west as KHG,
   * because mainland China keeps a single official time. Foreign airports name their zone in the
   * table.
   */
  timeZone: string;
}

/** Columns: IATA code, name, city, city code, popularity, latitude, longitude. */
const domesticTable = `
PEK 首都国际机场 北京 BJS 100 40.079 116.587
PKX 大兴国际机场 北京 BJS 100 39.510 116.408
SHA 虹桥国际机场 上海 SHA 99 31.198 121.333
PVG 浦东国际机场 上海 SHA 99 31.152 121.800
CAN 白云国际机场 广州 CAN 98 23.392 113.299
SZX 宝安国际机场 深圳 SZX 97 22.639 113.811
CTU 双流国际机场 成都 CTU 96 30.581 103.957
TFU 天府国际机场 成都 CTU 96 30.319 104.445
HGH 萧山国际机场 杭州 HGH 95 30.237 120.432
XIY 咸阳国际机场 西安 SIA 94 34.438 108.761
CKG 江北国际机场 重庆 CKG 93 29.720 106.634
KMG 长水国际机场 昆明 KMG 92 25.102 102.929
NKG 禄口国际机场 南京 NKG 91 31.736 118.867
XMN 高崎国际机场 厦门 XMN 90 24.543 118.134
WUH 天河国际机场 武汉 WUH 89 30.777 114.218
CSX 黄花国际机场 长沙 CSX 88 28.193 113.215
CGO 新郑国际机场 郑州 CGO 87 34.528 113.840
TAO 胶东国际机场 青岛 TAO 86 36.362 120.088
SYX 凤凰国际机场 三亚 SYX 85 18.305 109.409
HAK 美兰国际机场 海口 HAK 84 19.942 110.457
TSN 滨海国际机场 天津 TSN 83 39.128 117.356
URC 地窝堡国际机场 乌鲁木齐 URC 82 43.901 87.475
HRB 太平国际机场 哈尔滨 HRB 0 45.621 126.236
KWE 龙洞堡国际机场 贵阳 KWE 0 26.544 106.796
DLC 周水子国际机场 大连 DLC 0 38.961 121.540
SHE 桃仙国际机场 沈阳 SHE 0 41.635 123.486
TNA 遥墙国际机场 济南 TNA 0 36.858 117.207
FOC 长乐国际机场 福州 FOC 0 25.931 119.669
NNG 吴圩国际机场 南宁 NNG 0 22.613 108.168
LHW 中川国际机场 兰州 LHW 0 36.509 103.618
CGQ 龙嘉国际机场 长春 CGQ 0 43.995 125.697
TYN 武宿国际机场 太原 TYN 0 37.755 112.626
HET 白塔国际机场 呼和浩特 HET 0 40.855 111.814
NGB 栎社国际机场 宁波 NGB 0 29.820 121.462
WNZ 龙湾国际机场 温州 WNZ 0 27.916 120.847
ZUH 金湾机场 珠海 ZUH 0 22.012 113.371
HFE 新桥国际机场 合肥 HFE 0 31.987 116.973
SJW 正定国际机场 石家庄 SJW 0 38.282 114.692
KHN 昌北国际机场 南昌 KHN 0 28.860 115.908
INC 河东国际机场 银川 INC 0 38.323 106.388
XNN 曹家堡国际机场 西宁 XNN 0 36.525 102.038
LXA 贡嘎国际机场 拉萨 LXA 0 29.293 90.901
KWL 两江国际机场 桂林 KWL 0 25.218 110.047
LJG 三义国际机场 丽江 LJG 0 26.672 100.245
YNT 蓬莱国际机场 烟台 YNT 0 37.659 120.992
JJN 晋江国际机场 泉州 JJN 0 24.803 118.587
SWA 潮汕国际机场 揭阳 SWA 0 23.549 116.510
WUX 硕放机场 无锡 WUX 0 31.493 120.424
NTG 兴东国际机场 南通 NTG 0 32.073 120.976
CZX 奔牛国际机场 常州 CZX 0 31.914 119.780
XUZ 观音国际机场 徐州 XUZ 0 34.055 117.555
YTY 泰州机场 扬州 YTY 0 32.563 119.719
YNZ 南洋国际机场 盐城 YNZ 0 33.431 120.204
LYG 花果山国际机场 连云港 LYG 0 34.413 119.177
HIA 涟水国际机场 淮安 HIA 0 33.788 119.128
JHG 嘎洒国际机场 西双版纳 JHG 0 21.973 100.766
DLU 凤仪机场 大理 DLU 0 25.651 100.323
LUM 芒市国际机场 德宏 LUM 0 24.405 98.532
TCZ 驼峰机场 腾冲 TCZ 0 24.939 98.482
BHY 福成机场 北海 BHY 0 21.543 109.289
LZH 白莲机场 柳州 LZH 0 24.206 109.398
ZHA 吴川机场 湛江 ZHA 0 21.215 110.363
MIG 南郊机场 绵阳 MIG 0 31.428 104.747
YBP 五粮液机场 宜宾 YBP 0 28.858 104.525
LZO 云龙机场 泸州 LZO 0 29.030 105.470
NAO 高坪机场 南充 NAO 0 30.800 106.067
JZH 黄龙机场 九寨沟 JZH 0 32.857 103.683
XIC 青山机场 西昌 XIC 0 27.982 102.188
WXN 五桥机场 万州 WXN 0 30.800 108.427
ZYI 新舟机场 遵义 ZYI 0 27.590 107.000
BFJ 飞雄机场 毕节 BFJ 0 27.267 105.471
YIH 三峡机场 宜昌 YIH 0 30.550 111.479
XFN 刘集机场 襄阳 XFN 0 32.150 112.291
ENH 许家坪机场 恩施 ENH 0 30.322 109.482
SHS 沙市机场 荆州 SHS 0 30.283 112.450
DYG 荷花国际机场 张家界 DYG 0 29.107 110.446
CGD 桃花源机场 常德 CGD 0 28.924 111.639
HJJ 芷江机场 怀化 HJJ 0 27.441 109.700
LYA 北郊机场 洛阳 LYA 0 34.736 112.385
NNY 姜营机场 南阳 NNY 0 32.984 112.613
WEH 大水泊国际机场 威海 WEH 0 37.188 122.236
LYI 启阳国际机场 临沂 LYI 0 35.047 118.407
JNG 大安机场 济宁 JNG 0 35.647 116.744
WEF 南苑机场 潍坊 WEF 0 36.641 119.113
DOY 胜利机场 东营 DOY 0 37.518 118.788
YIW 义乌机场 义乌 YIW 0 29.345 120.029
HYN 路桥机场 台州 HYN 0 28.558 121.417
HSN 普陀山机场 舟山 HSN 0 29.935 122.357
JUZ 衢州机场 衢州 JUZ 0 28.967 118.833
TXN 屯溪国际机场 黄山 TXN 0 29.731 118.254
FUG 西关机场 阜阳 FUG 0 32.867 115.700
AQG 天柱山机场 安庆 AQG 0 30.582 117.051
WUS 武夷山机场 武夷山 WUS 0 27.701 118.001
KOW 黄金机场 赣州 KOW 0 25.852 114.777
JDZ 罗家机场 景德镇 JDZ 0 29.335 117.179
JGS 井冈山机场 吉安 JGS 0 26.900 114.737
UYN 榆阳机场 榆林 UYN 0 38.361 109.596
ENY 南泥湾机场 延安 ENY 0 36.476 109.465
HZG 城固机场 汉中 HZG 0 33.063 107.008
DNH 莫高国际机场 敦煌 DNH 0 40.200 94.683
JGN 嘉峪关机场 嘉峪关 JGN 0 39.857 98.341
XIL 锡林浩特机场 锡林浩特 XIL 0 43.919 115.959
BAV 东河机场 包头 BAV 0 40.563 109.998
DSN 伊金霍洛国际机场 鄂尔多斯 DSN 0 39.497 109.861
HLD 东山国际机场 海拉尔 HLD 0 49.210 119.818
CIF 玉龙机场 赤峰 CIF 0 42.155 118.833
TGO 通辽机场 通辽 TGO 0 43.557 122.205
DAT 云冈国际机场 大同 DAT 0 40.056 113.481
YCU 张孝机场 运城 YCU 0 35.115 111.037
CIH 王村机场 长治 CIH 0 36.246 113.122
HDG 邯郸机场 邯郸 HDG 0 36.526 114.425
ZQZ 宁远机场 张家口 ZQZ 0 40.739 114.931
BPE 北戴河机场 秦皇岛 BPE 0 39.666 119.060
YNJ 朝阳川国际机场 延吉 YNJ 0 42.886 129.439
NBS 长白山国际机场 白山 NBS 0 42.083 127.600
MDG 海浪国际机场 牡丹江 MDG 0 44.535 129.584
JMU 东郊国际机场 佳木斯 JMU 0 46.845 130.455
NDG 三家子机场 齐齐哈尔 NDG 0 47.317 123.917
DQA 萨尔图机场 大庆 DQA 0 46.747 125.134
OHE 古莲机场 漠河 OHE 0 52.921 122.421
DDG 浪头机场 丹东 DDG 0 40.032 124.281
JNZ 锦州湾机场 锦州 JNZ 0 41.117 121.017
KHG 徕宁国际机场 喀什 KHG 0 39.537 76.010
YIN 伊宁机场 伊宁 YIN 0 43.952 81.331
KRL 梨城机场 库尔勒 KRL 0 41.616 86.143
AKU 红旗坡机场 阿克苏 AKU 0 41.260 80.293
HTN 昆冈机场 和田 HTN 0 37.040 79.872
AAT 雪都机场 阿勒泰 AAT 0 47.750 88.084
TLQ 交河机场 吐鲁番 TLQ 0 43.031 89.101
HMI 伊州机场 哈密 HMI 0 42.917 93.417
LZY 米林机场 林芝 LZY 0 29.309 94.336
RKZ 和平机场 日喀则 RKZ 0 29.352 89.310
GOQ 格尔木机场 格尔木 GOQ 0 36.405 94.789
ZHY 沙坡头机场 中卫 ZHY 0 37.569 105.153
BSD 云瑞机场 保山 BSD 0 25.055 99.161
ZAT 昭通机场 昭通 ZAT 0 27.317 103.800
SYM 思茅机场 普洱 SYM 0 22.797 100.962
DIG 香格里拉机场 香格里拉 DIG 0 27.796 99.681
FUO 沙堤机场 佛山 FUO 0 23.081 113.071
HUZ 平潭机场 惠州 HUZ 0 23.050 114.597
MXZ 梅县机场 梅州 MXZ 0 24.267 116.104
ACX 万峰林机场 兴义 ACX 0 25.086 104.959
TEN 凤凰机场 铜仁 TEN 0 27.884 109.299
KJH 黄平机场 凯里 KJH 0 26.972 107.987`;

/**
 * Columns: IATA code, name, city, city code, country code and name, continent, pinyin, popularity, latitude,
 * longitude, time zone, English city name.
 */
const foreignTable = `
HKG 香港国际机场 香港 HKG CN 中国香港 Asia xiang-gang 100 22.308 113.918 Asia/Hong_Kong Hong_Kong
MFM 澳门国际机场 澳门 MFM CN 中国澳门 Asia ao-men 90 22.157 113.573 Asia/Macau Macao
TPE 桃园国际机场 台北 TPE CN 中国台湾 Asia tai-bei 88 25.076 121.232 Asia/Taipei Taipei
TSA 松山机场 台北 TPE CN 中国台湾 Asia tai-bei 20 25.063 121.552 Asia/Taipei Taipei
KHH 高雄国际机场 高雄 KHH CN 中国台湾 Asia gao-xiong 30 22.573 120.345 Asia/Taipei Kaohsiung
RMQ 台中机场 台中 RMQ CN 中国台湾 Asia tai-zhong 10 24.255 120.601 Asia/Taipei Taichung
SIN 樟宜机场 新加坡 SIN SG 新加坡 Asia xin-jia-po 95 1.361 103.990 Asia/Singapore Singapore
BKK 素万那普机场 曼谷 BKK TH 泰国 Asia man-gu 93 13.693 100.752 Asia/Bangkok Bangkok
DMK 廊曼机场 曼谷 BKK TH 泰国 Asia man-gu 20 13.912 100.607 Asia/Bangkok Bangkok
HKT 普吉国际机场 普吉 HKT TH 泰国 Asia pu-ji 60 8.108 98.306 Asia/Bangkok Phuket
CNX 清迈国际机场 清迈 CNX TH 泰国 Asia qing-mai 40 18.770 98.968 Asia/Bangkok Chiang_Mai
KUL 吉隆坡国际机场 吉隆坡 KUL MY 马来西亚 Asia ji-long-po 85 2.744 101.717 Asia/Kuala_Lumpur Kuala_Lumpur
PEN 槟城国际机场 槟城 PEN MY 马来西亚 Asia bin-cheng 20 5.293 100.265 Asia/Kuala_Lumpur Penang
BKI 亚庇国际机场 亚庇 BKI MY 马来西亚 Asia ya-bi 20 5.924 116.051 Asia/Kuala_Lumpur Kota_Kinabalu
CGK 苏加诺哈达机场 雅加达 JKT ID 印度尼西亚 Asia ya-jia-da 60 -6.131 106.656 Asia/Jakarta Jakarta
DPS 伍拉·赖国际机场 巴厘岛 DPS ID 印度尼西亚 Asia ba-li-dao 55 -8.748 115.168 Asia/Makassar Denpasar
SGN 新山一机场 胡志明市 SGN VN 越南 Asia hu-zhi-ming-shi 58 10.813 106.662 Asia/Ho_Chi_Minh Ho_Chi_Minh_City
HAN 内排机场 河内 HAN VN 越南 Asia he-nei 56 21.214 105.803 Asia/Ho_Chi_Minh Hanoi
DAD 岘港国际机场 岘港 DAD VN 越南 Asia xian-gang 20 16.053 108.203 Asia/Ho_Chi_Minh Da_Nang
MNL 尼诺·阿基诺机场 马尼拉 MNL PH 菲律宾 Asia ma-ni-la 50 14.511 121.019 Asia/Manila Manila
CEB 麦克坦机场 宿务 CEB PH 菲律宾 Asia su-wu 15 10.313 123.983 Asia/Manila Cebu
PNH 金边国际机场 金边 PNH KH 柬埔寨 Asia jin-bian 30 11.552 104.846 Asia/Phnom_Penh Phnom_Penh
RGN 仰光国际机场 仰光 RGN MM 缅甸 Asia yang-guang 20 16.900 96.134 Asia/Yangon Yangon
VTE 瓦岱国际机场 万象 VTE LA 老挝 Asia wan-xiang 20 17.975 102.568 Asia/Vientiane Vientiane
CMB 班达拉奈克机场 科伦坡 CMB LK 斯里兰卡 Asia ke-lun-po 20 7.174 79.886 Asia/Colombo Colombo
MLE 维拉纳国际机场 马累 MLE MV 马尔代夫 Asia ma-lei 35 4.187 73.531 Indian/Maldives Male
NRT 成田国际机场 东京 TYO JP 日本 Asia dong-jing 60 35.773 140.387 Asia/Tokyo Tokyo
HND 羽田机场 东京 TYO JP 日本 Asia dong-jing 40 35.549 139.785 Asia/Tokyo Tokyo
KIX 关西国际机场 大阪 OSA JP 日本 Asia da-ban 80 34.435 135.244 Asia/Tokyo Osaka
ITM 伊丹机场 大阪 OSA JP 日本 Asia da-ban 5 34.791 135.442 Asia/Tokyo Osaka
NGO 中部国际机场 名古屋 NGO JP 日本 Asia ming-gu-wu 40 34.858 136.805 Asia/Tokyo Nagoya
FUK 福冈机场 福冈 FUK JP 日本 Asia fu-gang 35 33.584 130.444 Asia/Tokyo Fukuoka
CTS 新千岁机场 札幌 SPK JP 日本 Asia zha-huang 35 42.787 141.681 Asia/Tokyo Sapporo
OKA 那霸机场 冲绳 OKA JP 日本 Asia chong-sheng 20 26.205 127.646 Asia/Tokyo Okinawa
ICN 仁川国际机场 首尔 SEL KR 韩国 Asia shou-er 70 37.449 126.451 Asia/Seoul Seoul
GMP 金浦机场 首尔 SEL KR 韩国 Asia shou-er 25 37.559 126.804 Asia/Seoul Seoul
PUS 金海国际机场 釜山 PUS KR 韩国 Asia fu-shan 25 35.179 128.949 Asia/Seoul Busan
CJU 济州国际机场 济州 CJU KR 韩国 Asia ji-zhou 25 33.507 126.493 Asia/Seoul Jeju
DXB 迪拜国际机场 迪拜 DXB AE 阿联酋 Asia di-bai 80 25.249 55.353 Asia/Dubai Dubai
AUH 扎耶德国际机场 阿布扎比 AUH AE 阿联酋 Asia a-bu-zha-bi 40 24.427 54.646 Asia/Dubai Abu_Dhabi
DOH 哈马德国际机场 多哈 DOH QA 卡塔尔 Asia duo-ha 45 25.261 51.614 Asia/Qatar Doha
RUH 哈立德国王机场 利雅得 RUH SA 沙特阿拉伯 Asia li-ya-de 35 24.959 46.703 Asia/Riyadh Riyadh
IST 伊斯坦布尔机场 伊斯坦布尔 IST TR 土耳其 Asia yi-si-tan-bu-er 50 41.260 28.743 Europe/Istanbul Istanbul
TLV 本·古里安机场 特拉维夫 TLV IL 以色列 Asia te-la-wei-fu 15 32.000 34.871 Asia/Jerusalem Tel_Aviv
DEL 英迪拉·甘地机场 新德里 DEL IN 印度 Asia xin-de-li 40 28.557 77.101 Asia/Kolkata New_Delhi
BOM 孟买国际机场 孟买 BOM IN 印度 Asia meng-mai 30 19.090 72.868 Asia/Kolkata Mumbai
KTM 特里布万机场 加德满都 KTM NP 尼泊尔 Asia jia-de-man-dou 15 27.700 85.357 Asia/Kathmandu Kathmandu
DAC 沙阿贾拉勒机场 达卡 DAC BD 孟加拉国 Asia da-ka 15 23.849 90.406 Asia/Dhaka Dhaka
ISB 伊斯兰堡机场 伊斯兰堡 ISB PK 巴基斯坦 Asia yi-si-lan-bao 10 33.549 72.826 Asia/Karachi Islamabad
ALA 阿拉木图机场 阿拉木图 ALA KZ 哈萨克斯坦 Asia a-la-mu-tu 20 43.347 77.011 Asia/Almaty Almaty
TAS 塔什干机场 塔什干 TAS UZ 乌兹别克斯坦 Asia ta-shi-gan 15 41.263 69.266 Asia/Tashkent Tashkent
UBN 成吉思汗机场 乌兰巴托 ULN MN 蒙古 Asia wu-lan-ba-tuo 15 47.652 106.822 Asia/Ulaanbaatar Ulaanbaatar
LHR 希思罗机场 伦敦 LON GB 英国 Europe lun-dun 60 51.470 -0.454 Europe/London London
LGW 盖特威克机场 伦敦 LON GB 英国 Europe lun-dun 18 51.151 -0.177 Europe/London London
MAN 曼彻斯特机场 曼彻斯特 MAN GB 英国 Europe man-che-si-te 25 53.363 -2.273 Europe/London Manchester
EDI 爱丁堡机场 爱丁堡 EDI GB 英国 Europe ai-ding-bao 15 55.948 -3.364 Europe/London Edinburgh
CDG 戴高乐机场 巴黎 PAR FR 法国 Europe ba-li 70 49.003 2.567 Europe/Paris Paris
ORY 奥利机场 巴黎 PAR FR 法国 Europe ba-li 5 48.728 2.360 Europe/Paris Paris
NCE 蓝色海岸机场 尼斯 NCE FR 法国 Europe ni-si 10 43.660 7.205 Europe/Paris Nice
FRA 法兰克福机场 法兰克福 FRA DE 德国 Europe fa-lan-ke-fu 72 50.049 8.574 Europe/Berlin Frankfurt
MUC 慕尼黑机场 慕尼黑 MUC DE 德国 Europe mu-ni-hei 40 48.353 11.790 Europe/Berlin Munich
BER 勃兰登堡机场 柏林 BER DE 德国 Europe bo-lin 30 52.364 13.510 Europe/Berlin Berlin
DUS 杜塞尔多夫机场 杜塞尔多夫 DUS DE 德国 Europe du-sai-er-duo-fu 20 51.278 6.766 Europe/Berlin Dusseldorf
HAM 汉堡机场 汉堡 HAM DE 德国 Europe han-bao 10 53.631 10.006 Europe/Berlin Hamburg
AMS 史基浦机场 阿姆斯特丹 AMS NL 荷兰 Europe a-mu-si-te-dan 50 52.309 4.763 Europe/Amsterdam Amsterdam
BRU 布鲁塞尔机场 布鲁塞尔 BRU BE 比利时 Europe bu-lu-sai-er 25 50.897 4.484 Europe/Brussels Brussels
ZRH 苏黎世机场 苏黎世 ZRH CH 瑞士 Europe su-li-shi 35 47.451 8.562 Europe/Zurich Zurich
GVA 日内瓦机场 日内瓦 GVA CH 瑞士 Europe ri-nei-wa 20 46.230 6.106 Europe/Zurich Geneva
VIE 维也纳国际机场 维也纳 VIE AT 奥地利 Europe wei-ye-na 25 48.120 16.564 Europe/Vienna Vienna
FCO 菲乌米奇诺机场 罗马 ROM IT 意大利 Europe luo-ma 45 41.795 12.250 Europe/Rome Rome
MXP 马尔彭萨机场 米兰 MIL IT 意大利 Europe mi-lan 45 45.627 8.712 Europe/Rome Milan
VCE 马可·波罗机场 威尼斯 VCE IT 意大利 Europe wei-ni-si 10 45.502 12.338 Europe/Rome Venice
MAD 巴拉哈斯机场 马德里 MAD ES 西班牙 Europe ma-de-li 35 40.490 -3.564 Europe/Madrid Madrid
BCN 普拉特机场 巴塞罗那 BCN ES 西班牙 Europe ba-sai-luo-na 30 41.303 2.076 Europe/Madrid Barcelona
LIS 里斯本机场 里斯本 LIS PT 葡萄牙 Europe li-si-ben 15 38.770 -9.128 Europe/Lisbon Lisbon
CPH 凯斯楚普机场 哥本哈根 CPH DK 丹麦 Europe ge-ben-ha-gen 25 55.629 12.648 Europe/Copenhagen Copenhagen
ARN 阿兰达机场 斯德哥尔摩 STO SE 瑞典 Europe si-de-ge-er-mo 25 59.650 17.930 Europe/Stockholm Stockholm
OSL 加勒穆恩机场 奥斯陆 OSL NO 挪威 Europe ao-si-lu 15 60.194 11.100 Europe/Oslo Oslo
HEL 万塔机场 赫尔辛基 HEL FI 芬兰 Europe he-er-xin-ji 30 60.318 24.966 Europe/Helsinki Helsinki
DUB 都柏林机场 都柏林 DUB IE 爱尔兰 Europe du-bo-lin 15 53.427 -6.244 Europe/Dublin Dublin
PRG 哈维尔机场 布拉格 PRG CZ 捷克 Europe bu-la-ge 20 50.106 14.267 Europe/Prague Prague
BUD 李斯特机场 布达佩斯 BUD HU 匈牙利 Europe bu-da-pei-si 20 47.433 19.262 Europe/Budapest Budapest
WAW 肖邦机场 华沙 WAW PL 波兰 Europe hua-sha 20 52.171 20.973 Europe/Warsaw Warsaw
ATH 雅典国际机场 雅典 ATH GR 希腊 Europe ya-dian 15 37.936 23.946 Europe/Athens Athens
SVO 谢列梅捷沃机场 莫斯科 MOW RU 俄罗斯 Europe mo-si-ke 50 55.966 37.417 Europe/Moscow Moscow
LED 普尔科沃机场 圣彼得堡 LED RU 俄罗斯 Europe sheng-bi-de-bao 20 59.800 30.271 Europe/Moscow Saint_Petersburg
VVO 符拉迪沃斯托克机场 海参崴 VVO RU 俄罗斯 Europe hai-shen-wai 10 43.396 132.165 Asia/Vladivostok Vladivostok
JFK 肯尼迪国际机场 纽约 NYC US 美国 America niu-yue 60 40.642 -73.788 America/New_York New_York
EWR 纽瓦克机场 纽约 NYC US 美国 America niu-yue 18 40.689 -74.179 America/New_York New_York
LAX 洛杉矶国际机场 洛杉矶 LAX US 美国 America luo-shan-ji 78 33.943 -118.408 America/Los_Angeles Los_Angeles
SFO 旧金山国际机场 旧金山 SFO US 美国 America jiu-jin-shan 65 37.615 -122.390 America/Los_Angeles San_Francisco
SEA 塔科马机场 西雅图 SEA US 美国 America xi-ya-tu 35 47.444 -122.302 America/Los_Angeles Seattle
ORD 奥黑尔机场 芝加哥 CHI US 美国 America zhi-jia-ge 45 41.977 -87.905 America/Chicago Chicago
BOS 洛根国际机场 波士顿 BOS US 美国 America bo-shi-dun 40 42.366 -71.020 America/New_York Boston
IAD 杜勒斯机场 华盛顿 WAS US 美国 America hua-sheng-dun 35 38.953 -77.448 America/New_York Washington
DFW 沃思堡机场 达拉斯 DFW US 美国 America da-la-si 25 32.897 -97.036 America/Chicago Dallas
IAH 乔治·布什机场 休斯敦 HOU US 美国 America xiu-si-dun 25 29.983 -95.340 America/Chicago Houston
ATL 哈茨菲尔德机场 亚特兰大 ATL US 美国 America ya-te-lan-da 20 33.640 -84.444 America/New_York Atlanta
MIA 迈阿密国际机场 迈阿密 MIA US 美国 America mai-a-mi 15 25.796 -80.278 America/New_York Miami
LAS 哈里·里德机场 拉斯维加斯 LAS US 美国 America la-si-wei-jia-si 20 36.081 -115.148 America/Los_Angeles Las_Vegas
HNL 井上国际机场 檀香山 HNL US 美国 Oceania tan-xiang-shan 15 21.326 -157.922 Pacific/Honolulu Honolulu
YVR 温哥华国际机场 温哥华 YVR CA 加拿大 America wen-ge-hua 50 49.195 -123.179 America/Vancouver Vancouver
YYZ 皮尔逊机场 多伦多 YTO CA 加拿大 America duo-lun-duo 48 43.682 -79.611 America/Toronto Toronto
YUL 特鲁多机场 蒙特利尔 YMQ CA 加拿大 America meng-te-li-er 20 45.458 -73.750 America/Toronto Montreal
MEX 贝尼托·华雷斯机场 墨西哥城 MEX MX 墨西哥 America mo-xi-ge-cheng 20 19.435 -99.073 America/Mexico_City Mexico_City
GRU 瓜鲁柳斯机场 圣保罗 SAO BR 巴西 America sheng-bao-luo 20 -23.426 -46.482 America/Sao_Paulo Sao_Paulo
EZE 皮斯塔里尼机场 布宜诺斯艾利斯 BUE AR 阿根廷 America bu-yi-nuo-si-ai-li-si 10 -34.813 -58.540 America/Argentina/Buenos_Aires Buenos_Aires
SCL 贝尼特斯机场 圣地亚哥 SCL CL 智利 America sheng-di-ya-ge 10 -33.397 -70.793 America/Santiago Santiago
SYD 金斯福德·史密斯机场 悉尼 SYD AU 澳大利亚 Oceania xi-ni 70 -33.933 151.180 Australia/Sydney Sydney
MEL 图拉马林机场 墨尔本 MEL AU 澳大利亚 Oceania mo-er-ben 60 -37.670 144.850 Australia/Melbourne Melbourne
BNE 布里斯班机场 布里斯班 BNE AU 澳大利亚 Oceania bu-li-si-ban 25 -27.403 153.109 Australia/Brisbane Brisbane
PER 珀斯机场 珀斯 PER AU 澳大利亚 Oceania po-si 20 -31.934 115.960 Australia/Perth Perth
AKL 奥克兰机场 奥克兰 AKL NZ 新西兰 Oceania ao-ke-lan 40 -37.005 174.784 Pacific/Auckland Auckland
CHC 基督城机场 基督城 CHC NZ 新西兰 Oceania ji-du-cheng 15 -43.489 172.539 Pacific/Auckland Christchurch
NAN 楠迪国际机场 楠迪 NAN FJ 斐济 Oceania nan-di 10 -17.753 177.452 Pacific/Fiji Nadi
CAI 开罗国际机场 开罗 CAI EG 埃及 Africa kai-luo 25 30.120 31.406 Africa/Cairo Cairo
JNB 奥·坦博机场 约翰内斯堡 JNB ZA 南非 Africa yue-han-nei-si-bao 25 -26.139 28.246 Africa/Johannesburg Johannesburg
CPT 开普敦国际机场 开普敦 CPT ZA 南非 Africa kai-pu-dun 15 -33.969 18.596 Africa/Johannesburg Cape_Town
ADD 博莱国际机场 亚的斯亚贝巴 ADD ET 埃塞俄比亚 Africa ya-de-si-ya-bei-ba 25 8.984 38.796 Africa/Addis_Ababa Addis_Ababa
NBO 肯雅塔国际机场 内罗毕 NBO KE 肯尼亚 Africa nei-luo-bi 20 -1.319 36.926 Africa/Nairobi Nairobi
CMN 穆罕默德五世机场 卡萨布兰卡 CAS MA 摩洛哥 Africa ka-sa-bu-lan-ka 10 33.367 -7.587 Africa/Casablanca Casablanca
LOS 穆尔塔拉机场 拉各斯 LOS NG 尼日利亚 Africa la-ge-si 10 6.577 3.321 Africa/Lagos Lagos`;

/**
 * `trim` removes the line break after the opening backtick; without it, the first row would have
 * no city and the domestic list would fail to build. Cells are separated by exactly one space. A
 * double space would add an empty cell and shift all later columns, and a space inside a name
 * would do the same, which is why English city names use underscores. A domestic row gives 7
 * cells, a foreign one 13.
 */
const rows = (table: string): string[][] =>
  table
    .trim()
    .split('\n')
    .map(line => line.split(' '));

/**
 * The cells are matched by position, with the city name before the city code. All are strings at
 * this point, so the type checker can't notice two swapped columns.
 */
export const domesticAirports: readonly Airport[] = rows(domesticTable).map(
  ([code, name, cityName, cityCode, heat, latitude, longitude]) => {
    // Each city in the table must exist in the city list. If one is missing, `city` is undefined
    // and reading `city.code` throws while the module loads, so everything that imports it fails
    // too. Add a new city to that list before adding its airport here.
    const city = cityNamed.get(cityName)!;
    // `innerCityCode` comes from the city list, but `cityCode` and `cityIataCode` come from the
    // table, so the two kinds of code are not interchangeable. The popularity goes into
    // `cityHotIndex` alone; the international index stays 0.
    return {
      code,
      name,
      nameCnShort: name,
      cityCode,
      cityIataCode: cityCode,
      innerCityCode: city.code,
      cityName,
      cityNameCn: cityName,
      cityPinYin: city.pinyin,
      cityFirstLetter: city.pinyin[0],
      cityHotIndex: Number(heat),
      cityInternationalHotIndex: 0,
      continentCode: 'Asia',
      countryCode: 'CN',
      countryNameCnShort: '中国',
      wasDomestic: true,
      wasInternational: false,
      latitude: Number(latitude),
      longitude: Number(longitude),
      timeZone: 'Asia/Shanghai',
    };
  },
);

/**
 * Hong Kong, Macau and Taiwan are in this table with the country code CN, yet they get
 * `wasDomestic: false`. Use that flag, not `countryCode`, to tell the two lists apart.
 */
const foreignAirports: readonly Airport[] = rows(foreignTable).map(
  ([
    code,
    name,
    cityName,
    cityCode,
    countryCode,
    countryNameCnShort,
    continentCode,
    syllables,
    heat,
    latitude,
    longitude,
    timeZone,
    cityNameEn,
  ]) => {
    // These cities are not looked up in the city list, so the pinyin is made from the row's
    // hyphenated syllables.
    const { pinyin } = spelling(syllables);
    // Here `innerCityCode` is simply the city code, unlike in the domestic list. The popularity
    // goes into the international index, and it belongs to the row rather than the city: NRT has
    // 60 and HND 40. `replaceAll` is needed because a name can hold several underscores, as
    // Ho_Chi_Minh_City does.
    return {
      code,
      name,
      nameCnShort: name,
      cityCode,
      cityIataCode: cityCode,
      innerCityCode: cityCode,
      cityName,
      cityNameCn: cityName,
      cityNameEn: cityNameEn.replaceAll('_', ' '),
      cityPinYin: pinyin,
      cityFirstLetter: pinyin[0],
      cityHotIndex: 0,
      cityInternationalHotIndex: Number(heat),
      continentCode,
      countryCode,
      countryNameCnShort,
      wasDomestic: false,
      wasInternational: true,
      latitude: Number(latitude),
      longitude: Number(longitude),
      timeZone,
    };
  },
);

/**
 * Domestic airports must stay in front if they are to win ties in a search or a first-match
 * lookup. The records are the same objects as in the two source lists, not copies.
 */
export const airports: readonly Airport[] = [...domesticAirports, ...foreignAirports];

/** Finds airports by the code or name of the airport or its city. Exact matches of a code come first. */
export function searchAirports(list: readonly Airport[], keyword: string): Airport[] {
  // The spaces go first, so that a trailing one can't hide the final 市. "北京市" becomes "北京" and
  // matches the city name. "胡志明市" becomes "胡志明", which still matches because a prefix is enough.
  // The keyword "市" alone becomes empty and finds nothing.
  const text = keyword.trim().toLowerCase().replace(/市$/, '');
  // A lower rank is a better match. The checks run from best to worst, so an airport gets the best
  // rank it qualifies for.
  const rank = (airport: Airport): number => {
    // The pinyin is compared as stored, so it has to be in lower case to match the lowered
    // keyword.
    const { code, cityCode, cityName, cityPinYin = '', name } = airport;
    // Only foreign airports have an English city name. For the others this is an empty string,
    // which can't start with a non-empty keyword.
    const english = String((airport as { cityNameEn?: string }).cityNameEn ?? '').toLowerCase();
    // Codes must match in full. "sha" gives rank 0 to SHA by its own code and to PVG by its city
    // code, whereas "pk" does not find PKX.
    if (code.toLowerCase() === text || cityCode.toLowerCase() === text) return 0;
    // Only the start of a city name counts here: "new" finds New Delhi and New York, but "york"
    // finds neither.
    if (cityName.startsWith(text) || cityPinYin.startsWith(text) || english.startsWith(text)) return 1;
    // Text inside a Chinese city or airport name is the weakest match, so "虹桥" finds SHA through
    // its airport name. The 9 means no match, and the filter below relies on real ranks staying
    // under it.
    return cityName.includes(text) || name.includes(text) ? 2 : 9;
  };
  // An empty keyword needs its own branch, because every name starts with the empty text and the
  // whole list would match. Each rank is computed once, before sorting. The sort is stable, so
  // airports of equal rank keep their list order, and it works on a new array, leaving the
  // caller's list as it was. For "海", HAK in 海口 has rank 1 and comes before SHA in 上海 with rank 2,
  // although SHA is earlier in the table.
  return text
    ? list
        .map(airport => ({ airport, rank: rank(airport) }))
        .filter(found => found.rank < 9)
        .sort((a, b) => a.rank - b.rank)
        .map(found => found.airport)
    : [];
}
