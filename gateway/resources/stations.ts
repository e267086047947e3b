/*
 * Turns one table of cities and their railway stations into two flat lists: `trainStations` with a
 * record per station and `trainCities` with a record per city. Both are derived from the same
 * parsed `rows` and take the city codes from `cityNamed`, so a station's `cityCode` equals the
 * `code` of its city in the other list. The table supplies the names, the station codes and the
 * syllables from which `spelling` makes the pinyin fields. The work happens once, when the module
 * loads, and a city that `cityNamed` lacks stops the load with an error.
 */
import type { TrainCityRecord, TrainStationRecord } from '../../src/app/shared/resources/records.ts';
import { cityNamed, spelling } from './cities.ts';

/**
 * The railway stations of each city. Columns: city, then its stations as name/code/pinyin. The code of the
 * first station also stands for the whole city.
 */
const table = `
北京 北京/BJP/bei-jing 北京南/VNP/bei-jing-nan 北京西/BXP/bei-jing-xi 北京北/VAP/bei-jing-bei 北京东/BOP/bei-jing-dong 北京朝阳/IFP/bei-jing-chao-yang 北京丰台/FTP/bei-jing-feng-tai 北京大兴/IPP/bei-jing-da-xing 清河/QIP/qing-he
上海 上海/SHH/shang-hai 上海虹桥/AOH/shang-hai-hong-qiao 上海南/SNH/shang-hai-nan 上海西/SXH/shang-hai-xi 松江南/IMH/song-jiang-nan
天津 天津/TJP/tian-jin 天津西/TXP/tian-jin-xi 天津南/TIP/tian-jin-nan 天津北/TBP/tian-jin-bei 武清/WWP/wu-qing
重庆 重庆/CQW/chong-qing 重庆北/CUW/chong-qing-bei 重庆西/CXW/chong-qing-xi 重庆南/CRW/chong-qing-nan 沙坪坝/CYW/sha-ping-ba 万州北/WZE/wan-zhou-bei 涪陵北/FEW/fu-ling-bei
广州 广州/GZQ/guang-zhou 广州南/IZQ/guang-zhou-nan 广州东/GGQ/guang-zhou-dong 广州北/GBQ/guang-zhou-bei 庆盛/QSQ/qing-sheng
深圳 深圳/SZQ/shen-zhen 深圳北/IOQ/shen-zhen-bei 福田/NZQ/fu-tian 深圳坪山/IFQ/shen-zhen-ping-shan 深圳东/BJQ/shen-zhen-dong 光明城/IMQ/guang-ming-cheng
杭州 杭州/HZH/hang-zhou 杭州东/HGH/hang-zhou-dong 杭州南/XHH/hang-zhou-nan 余杭/EVH/yu-hang 桐庐/TLU/tong-lu 富阳/FYU/fu-yang 千岛湖/QDU/qian-dao-hu
成都 成都/CDW/cheng-du 成都东/ICW/cheng-du-dong 成都南/CNW/cheng-du-nan 成都西/CMW/cheng-du-xi 都江堰/DDW/du-jiang-yan
南京 南京/NJH/nan-jing 南京南/NKH/nan-jing-nan
武汉 武汉/WHN/wu-han 汉口/HKN/han-kou 武昌/WCN/wu-chang
西安 西安/XAY/xi-an 西安北/EAY/xi-an-bei 西安南/CAY/xi-an-nan
郑州 郑州/ZZF/zheng-zhou 郑州东/ZAF/zheng-zhou-dong
长沙 长沙/CSQ/chang-sha 长沙南/CWQ/chang-sha-nan
苏州 苏州/SZH/su-zhou 苏州北/OHH/su-zhou-bei 昆山/KSH/kun-shan 昆山南/KNH/kun-shan-nan 苏州园区/KAH/su-zhou-yuan-qu 苏州新区/ITH/su-zhou-xin-qu 常熟/CAU/chang-shu 张家港/ZAU/zhang-jia-gang
无锡 无锡/WXH/wu-xi 无锡东/WGH/wu-xi-dong 惠山/VCH/hui-shan 无锡新区/IFH/wu-xi-xin-qu 江阴/JIU/jiang-yin 宜兴/YUH/yi-xing
常州 常州/CZH/chang-zhou 常州北/ESH/chang-zhou-bei 戚墅堰/QYH/qi-shu-yan 溧阳/LEH/li-yang
镇江 镇江/ZJH/zhen-jiang 镇江南/ZEH/zhen-jiang-nan 丹阳/DYH/dan-yang 丹阳北/EXH/dan-yang-bei
扬州 扬州/YLH/yang-zhou 扬州东/YDU/yang-zhou-dong
泰州 泰州/UTH/tai-zhou
南通 南通/NUH/nan-tong 如皋/RBH/ru-gao 海安/HIH/hai-an
徐州 徐州/XCH/xu-zhou 徐州东/UUH/xu-zhou-dong
连云港 连云港/UIH/lian-yun-gang
淮安 淮安东/HAU/huai-an-dong
盐城 盐城/AFH/yan-cheng
宿迁 宿迁/SQU/su-qian
宁波 宁波/NGH/ning-bo 余姚北/CTH/yu-yao-bei 余姚/YYH/yu-yao
温州 温州/RZH/wen-zhou 温州南/VRH/wen-zhou-nan 瑞安/RAH/rui-an 乐清/UPH/yue-qing 苍南/CEH/cang-nan 雁荡山/YGH/yan-dang-shan
金华 金华/JBH/jin-hua 义乌/YWH/yi-wu 金华南/RNH/jin-hua-nan
绍兴 绍兴/SOH/shao-xing 绍兴北/SLH/shao-xing-bei 诸暨/ZDH/zhu-ji 上虞北/SSH/shang-yu-bei 上虞/BDH/shang-yu
嘉兴 嘉兴/JXH/jia-xing 嘉兴南/EPH/jia-xing-nan 海宁/HNH/hai-ning 海宁西/EUH/hai-ning-xi 桐乡/TCH/tong-xiang 嘉善南/EAH/jia-shan-nan 嘉善/JSH/jia-shan
湖州 湖州/VZH/hu-zhou 德清/DRH/de-qing 长兴/CBH/chang-xing
台州 台州/TZH/tai-zhou 台州西/TEU/tai-zhou-xi 临海/UFH/lin-hai 温岭/VHH/wen-ling 三门县/OQH/san-men-xian
丽水 丽水/USH/li-shui 缙云/JYH/jin-yun
衢州 衢州/QEH/qu-zhou 江山/JUH/jiang-shan 龙游/LMH/long-you
合肥 合肥/HFH/he-fei 合肥南/ENH/he-fei-nan 合肥北城/COH/he-fei-bei-cheng 巢湖/CIH/chao-hu
芜湖 芜湖/WHH/wu-hu
蚌埠 蚌埠/BBH/beng-bu 蚌埠南/BMH/beng-bu-nan
安庆 安庆/AQH/an-qing
黄山 黄山/HKH/huang-shan 黄山北/NYH/huang-shan-bei 歙县/OVH/she-xian
阜阳 阜阳/FYH/fu-yang 阜阳西/FXU/fu-yang-xi
六安 六安/UAH/lu-an
滁州 滁州/CXH/chu-zhou 滁州北/CUH/chu-zhou-bei 全椒/INH/quan-jiao
马鞍山 马鞍山/MAH/ma-an-shan 马鞍山东/OMH/ma-an-shan-dong
宿州 宿州/OXH/su-zhou 宿州东/SRH/su-zhou-dong
淮南 淮南/HAH/huai-nan 淮南东/HOH/huai-nan-dong
铜陵 铜陵/TJH/tong-ling
池州 池州/IYH/chi-zhou
宣城 宣城/ECH/xuan-cheng
福州 福州/FZS/fu-zhou 福州南/FYS/fu-zhou-nan 福清/FQS/fu-qing
厦门 厦门/XMS/xia-men 厦门北/XKS/xia-men-bei
泉州 泉州/QYS/quan-zhou 晋江/JJS/jin-jiang
漳州 漳州/ZUS/zhang-zhou 漳浦/ZCS/zhang-pu
莆田 莆田/PTS/pu-tian 仙游/XWS/xian-you
龙岩 龙岩/LYS/long-yan
三明 三明/SMS/san-ming 三明北/SHS/san-ming-bei 永安/YAS/yong-an
南平 南平市/NOS/nan-ping-shi 武夷山/WAS/wu-yi-shan 武夷山东/WCS/wu-yi-shan-dong 武夷山北/WBS/wu-yi-shan-bei 建瓯西/JUS/jian-ou-xi
宁德 宁德/NES/ning-de 霞浦/XOS/xia-pu 福鼎/FES/fu-ding 福安/FAS/fu-an
南昌 南昌/NCG/nan-chang 南昌西/NXG/nan-chang-xi
九江 九江/JJG/jiu-jiang 庐山/LSG/lu-shan
上饶 上饶/SRG/shang-rao 婺源/WYG/wu-yuan 玉山南/YGG/yu-shan-nan 弋阳/YIG/yi-yang 德兴/DWG/de-xing
赣州 赣州/GZG/gan-zhou
吉安 吉安/VAG/ji-an 井冈山/JGG/jing-gang-shan
宜春 宜春/YEG/yi-chun 高安/GCG/gao-an
新余 新余/XUG/xin-yu 新余北/XBG/xin-yu-bei
萍乡 萍乡/PXG/ping-xiang 萍乡北/PBG/ping-xiang-bei
鹰潭 鹰潭/YTG/ying-tan 鹰潭北/YKG/ying-tan-bei
景德镇 景德镇/JCG/jing-de-zhen
抚州 抚州/FZG/fu-zhou 抚州东/FDG/fu-zhou-dong
济南 济南/JNK/ji-nan 济南西/JGK/ji-nan-xi 济南东/MDK/ji-nan-dong 章丘/ZTK/zhang-qiu
青岛 青岛/QDK/qing-dao 青岛北/QHK/qing-dao-bei 青岛西/QUK/qing-dao-xi 胶州/JXK/jiao-zhou
烟台 烟台/YAK/yan-tai 烟台南/YLK/yan-tai-nan
潍坊 潍坊/WFK/wei-fang 青州市/QZK/qing-zhou-shi 高密/GMK/gao-mi
淄博 淄博/ZBK/zi-bo
威海 威海/WKK/wei-hai 荣成/RCK/rong-cheng 威海北/WHK/wei-hai-bei
泰安 泰安/TMK/tai-an 泰山/TAK/tai-shan
济宁 济宁/JIK/ji-ning 曲阜东/QAK/qu-fu-dong 曲阜/QFK/qu-fu 兖州/YZK/yan-zhou
枣庄 枣庄/ZEK/zao-zhuang 枣庄西/ZFK/zao-zhuang-xi 滕州东/TEK/teng-zhou-dong 滕州/TXK/teng-zhou
临沂 临沂/LVK/lin-yi 临沂北/UYK/lin-yi-bei
德州 德州/DZP/de-zhou 德州东/DIP/de-zhou-dong
日照 日照/RZK/ri-zhao 日照西/KZK/ri-zhao-xi
聊城 聊城/UCK/liao-cheng
菏泽 菏泽/HIK/he-ze
滨州 滨州/BIK/bin-zhou
洛阳 洛阳/LYF/luo-yang 洛阳龙门/LLF/luo-yang-long-men
开封 开封/KFF/kai-feng 开封北/KBF/kai-feng-bei
新乡 新乡/XXF/xin-xiang 新乡东/EGF/xin-xiang-dong
安阳 安阳/AYF/an-yang 安阳东/ADF/an-yang-dong
许昌 许昌/XCF/xu-chang 许昌东/XVF/xu-chang-dong
漯河 漯河/LON/luo-he 漯河西/LBN/luo-he-xi
驻马店 驻马店/ZDN/zhu-ma-dian 驻马店西/ZLN/zhu-ma-dian-xi
信阳 信阳/XUN/xin-yang 信阳东/OYN/xin-yang-dong
南阳 南阳/NFF/nan-yang
商丘 商丘/SQF/shang-qiu
平顶山 平顶山/PEN/ping-ding-shan
焦作 焦作/JOF/jiao-zuo
鹤壁 鹤壁/HAF/he-bi 鹤壁东/HFF/he-bi-dong
三门峡 三门峡/SMF/san-men-xia 三门峡南/SCF/san-men-xia-nan 灵宝西/LPF/ling-bao-xi
周口 周口/ZKN/zhou-kou
襄阳 襄阳/XFN/xiang-yang 襄阳东/EKN/xiang-yang-dong
宜昌 宜昌/YCN/yi-chang 宜昌东/HAN/yi-chang-dong
荆州 荆州/JBN/jing-zhou
恩施 恩施/ESN/en-shi 利川/LCN/li-chuan 巴东/BNN/ba-dong
十堰 十堰/SNN/shi-yan 十堰东/OUN/shi-yan-dong 武当山/WRN/wu-dang-shan
孝感 孝感/XGN/xiao-gan 孝感北/XJN/xiao-gan-bei
黄石 黄石/HSN/huang-shi 黄石北/KSN/huang-shi-bei 大冶北/DBN/da-ye-bei
咸宁 咸宁/XNN/xian-ning 咸宁北/XRN/xian-ning-bei 赤壁北/CIN/chi-bi-bei 赤壁/CBN/chi-bi
随州 随州/SZN/sui-zhou
鄂州 鄂州/ECN/e-zhou
潜江 潜江/QJN/qian-jiang
仙桃 仙桃西/XAN/xian-tao-xi
天门 天门南/TNN/tian-men-nan
岳阳 岳阳/YYQ/yue-yang 岳阳东/YIQ/yue-yang-dong
衡阳 衡阳/HYQ/heng-yang 衡阳东/HVQ/heng-yang-dong 衡山西/HEQ/heng-shan-xi
株洲 株洲/ZZQ/zhu-zhou 株洲西/ZAQ/zhu-zhou-xi 醴陵东/UKQ/li-ling-dong
湘潭 湘潭/XTQ/xiang-tan 湘潭北/EDQ/xiang-tan-bei 韶山南/INQ/shao-shan-nan
郴州 郴州/CZQ/chen-zhou 郴州西/ICQ/chen-zhou-xi
张家界 张家界/DIQ/zhang-jia-jie 张家界西/JXQ/zhang-jia-jie-xi
怀化 怀化/HHQ/huai-hua 怀化南/KAQ/huai-hua-nan
常德 常德/VGQ/chang-de
娄底 娄底/LDQ/lou-di 娄底南/UOQ/lou-di-nan
邵阳 邵阳/SYQ/shao-yang 邵阳北/OVQ/shao-yang-bei
永州 永州/AOQ/yong-zhou
珠海 珠海/ZHQ/zhu-hai 珠海北/ZIQ/zhu-hai-bei
佛山 佛山/FSQ/fo-shan 佛山西/FOQ/fo-shan-xi 三水/SJQ/san-shui
东莞 东莞/RTQ/dong-guan 东莞东/DMQ/dong-guan-dong 虎门/IUQ/hu-men 常平/DAQ/chang-ping
惠州 惠州/HCQ/hui-zhou 惠州南/KNQ/hui-zhou-nan 惠东/KDQ/hui-dong
中山 中山/ZSQ/zhong-shan 中山北/ZGQ/zhong-shan-bei 小榄/EAQ/xiao-lan
汕头 汕头/OTQ/shan-tou 潮阳/CNQ/chao-yang
潮州 潮汕/CBQ/chao-shan 潮州/CKQ/chao-zhou
揭阳 揭阳/JRQ/jie-yang 普宁/PEQ/pu-ning
汕尾 汕尾/OGQ/shan-wei 陆丰/LLQ/lu-feng
江门 江门/JWQ/jiang-men
湛江 湛江/ZJZ/zhan-jiang 湛江西/ZWQ/zhan-jiang-xi
茂名 茂名/MDQ/mao-ming
肇庆 肇庆/ZVQ/zhao-qing 肇庆东/FCQ/zhao-qing-dong
韶关 韶关东/SGQ/shao-guan-dong 韶关/SNQ/shao-guan
清远 清远/QBQ/qing-yuan 英德西/IIQ/ying-de-xi
梅州 梅州/MOQ/mei-zhou
河源 河源/VIQ/he-yuan
南宁 南宁/NNZ/nan-ning 南宁东/NFZ/nan-ning-dong
桂林 桂林/GLZ/gui-lin 桂林北/GBZ/gui-lin-bei 桂林西/GEZ/gui-lin-xi 阳朔/YCZ/yang-shuo 恭城/GCZ/gong-cheng
柳州 柳州/LZZ/liu-zhou
北海 北海/BHZ/bei-hai
钦州 钦州东/QDZ/qin-zhou-dong
防城港 防城港北/FBZ/fang-cheng-gang-bei
梧州 梧州南/WBZ/wu-zhou-nan
贵港 贵港/GGZ/gui-gang
玉林 玉林/YLZ/yu-lin
百色 百色/BIZ/bai-se
贺州 贺州/HXZ/he-zhou
海口 海口/VUQ/hai-kou 海口东/KEQ/hai-kou-dong 美兰/MHQ/mei-lan
三亚 三亚/SEQ/san-ya 亚龙湾/TWQ/ya-long-wan 崖州/YUQ/ya-zhou
琼海 琼海/QYQ/qiong-hai 博鳌/BWQ/bo-ao
文昌 文昌/WEQ/wen-chang
万宁 万宁/WNQ/wan-ning
陵水 陵水/LIQ/ling-shui
儋州 白马井/BFQ/bai-ma-jing
贵阳 贵阳/GIW/gui-yang 贵阳北/KQW/gui-yang-bei 贵阳东/KEW/gui-yang-dong
遵义 遵义/ZYE/zun-yi 遵义西/ZIW/zun-yi-xi
安顺 安顺/ASW/an-shun 安顺西/ASE/an-shun-xi
六盘水 六盘水/UMW/liu-pan-shui
毕节 毕节/BOE/bi-jie
铜仁 铜仁/RDQ/tong-ren 铜仁南/TNW/tong-ren-nan
凯里 凯里/KLW/kai-li 凯里南/QKW/kai-li-nan
都匀 都匀东/KJW/du-yun-dong
昆明 昆明/KMM/kun-ming 昆明南/KOM/kun-ming-nan 石林西/SYM/shi-lin-xi
大理 大理/DKM/da-li
丽江 丽江/LHM/li-jiang
曲靖 曲靖/QJM/qu-jing 曲靖北/QBM/qu-jing-bei
玉溪 玉溪/YXM/yu-xi
楚雄 楚雄/CUM/chu-xiong
西双版纳 西双版纳/JHM/xi-shuang-ban-na
普洱 普洱/PEM/pu-er
绵阳 绵阳/MYW/mian-yang 江油/JFW/jiang-you
乐山 乐山/IVW/le-shan 峨眉山/IXW/e-mei-shan
宜宾 宜宾/YBW/yi-bin 宜宾西/YXE/yi-bin-xi
南充 南充/NCW/nan-chong 阆中/LZE/lang-zhong
达州 达州/RXW/da-zhou
德阳 德阳/DYW/de-yang 广汉北/GVW/guang-han-bei
广元 广元/GYW/guang-yuan
内江 内江/NJW/nei-jiang 内江北/NKW/nei-jiang-bei
自贡 自贡/ZGW/zi-gong
泸州 泸州/LUE/lu-zhou
遂宁 遂宁/NIW/sui-ning
攀枝花 攀枝花/PRW/pan-zhi-hua 攀枝花南/PNE/pan-zhi-hua-nan
眉山 眉山东/IUW/mei-shan-dong
资阳 资阳/ZYW/zi-yang 资阳北/FYW/zi-yang-bei
西昌 西昌/ECW/xi-chang 西昌西/XCE/xi-chang-xi
广安 广安/GJW/guang-an
拉萨 拉萨/LSO/la-sa
日喀则 日喀则/RKO/ri-ka-ze
林芝 林芝/LZO/lin-zhi
宝鸡 宝鸡/BJY/bao-ji 宝鸡南/BBY/bao-ji-nan
咸阳 咸阳/XYY/xian-yang 咸阳西/XOY/xian-yang-xi
渭南 渭南/WNY/wei-nan 渭南北/WBY/wei-nan-bei 华山/HSY/hua-shan 华山北/HDY/hua-shan-bei
延安 延安/YWY/yan-an
榆林 榆林/ALY/yu-lin
汉中 汉中/HOY/han-zhong
安康 安康/AKY/an-kang
兰州 兰州/LZJ/lan-zhou 兰州西/LAJ/lan-zhou-xi
天水 天水/TSJ/tian-shui 天水南/TIJ/tian-shui-nan
张掖 张掖/ZYJ/zhang-ye 张掖西/ZEJ/zhang-ye-xi
嘉峪关 嘉峪关/JGJ/jia-yu-guan 嘉峪关南/JBJ/jia-yu-guan-nan
敦煌 敦煌/DHJ/dun-huang
酒泉 酒泉/JQJ/jiu-quan 酒泉南/JNJ/jiu-quan-nan
西宁 西宁/XNO/xi-ning
格尔木 格尔木/GRO/ge-er-mu
银川 银川/YIJ/yin-chuan
中卫 中卫/ZWJ/zhong-wei
乌鲁木齐 乌鲁木齐/WAR/wu-lu-mu-qi
吐鲁番 吐鲁番/TFR/tu-lu-fan 吐鲁番北/TAR/tu-lu-fan-bei
哈密 哈密/HMR/ha-mi
库尔勒 库尔勒/KLR/ku-er-le
喀什 喀什/KSR/ka-shi
伊宁 伊宁/YMR/yi-ning
石家庄 石家庄/SJP/shi-jia-zhuang 石家庄北/VVP/shi-jia-zhuang-bei 正定机场/ZHP/zheng-ding-ji-chang
保定 保定/BDP/bao-ding 保定东/BMP/bao-ding-dong 高碑店东/GMP/gao-bei-dian-dong 白洋淀/FWP/bai-yang-dian 雄安/IWP/xiong-an
唐山 唐山/TSP/tang-shan 唐山北/FUP/tang-shan-bei
秦皇岛 秦皇岛/QTP/qin-huang-dao 北戴河/BEP/bei-dai-he 山海关/SHD/shan-hai-guan
邯郸 邯郸/HDP/han-dan 邯郸东/HPP/han-dan-dong
邢台 邢台/XTP/xing-tai 邢台东/EDP/xing-tai-dong
沧州 沧州/COP/cang-zhou 沧州西/CBP/cang-zhou-xi
廊坊 廊坊/LJP/lang-fang
张家口 张家口/ZKP/zhang-jia-kou 下花园北/OKP/xia-hua-yuan-bei
承德 承德/CDP/cheng-de 承德南/IVP/cheng-de-nan
衡水 衡水/HSP/heng-shui
太原 太原/TYV/tai-yuan 太原南/TNV/tai-yuan-nan
大同 大同/DTV/da-tong 大同南/DNV/da-tong-nan
运城 运城/YNV/yun-cheng 运城北/ABV/yun-cheng-bei
临汾 临汾/LFV/lin-fen 临汾西/LXV/lin-fen-xi
晋中 晋中/JZV/jin-zhong 平遥/PYV/ping-yao 平遥古城/PDV/ping-yao-gu-cheng 介休东/JDV/jie-xiu-dong 榆次/YCV/yu-ci
长治 长治/CZF/chang-zhi
晋城 晋城/JCF/jin-cheng
呼和浩特 呼和浩特/HHC/hu-he-hao-te 呼和浩特东/NDC/hu-he-hao-te-dong
包头 包头/BTC/bao-tou 包头东/BDC/bao-tou-dong
鄂尔多斯 鄂尔多斯/EEC/e-er-duo-si
乌兰察布 集宁南/JAC/ji-ning-nan
赤峰 赤峰/CFD/chi-feng
通辽 通辽/TLD/tong-liao
呼伦贝尔 海拉尔/HRX/hai-la-er
沈阳 沈阳/SYT/shen-yang 沈阳北/SBT/shen-yang-bei 沈阳南/SOT/shen-yang-nan
大连 大连/DLT/da-lian 大连北/DFT/da-lian-bei
鞍山 鞍山/AST/an-shan 鞍山西/AXT/an-shan-xi
营口 营口/YKT/ying-kou 营口东/YGT/ying-kou-dong 鲅鱼圈/BYT/ba-yu-quan
锦州 锦州/JZD/jin-zhou 锦州南/JOD/jin-zhou-nan
丹东 丹东/DUT/dan-dong
葫芦岛 葫芦岛/HLD/hu-lu-dao 葫芦岛北/HPD/hu-lu-dao-bei
盘锦 盘锦/PVD/pan-jin
抚顺 抚顺/FST/fu-shun
本溪 本溪/BXT/ben-xi
辽阳 辽阳/LYT/liao-yang
铁岭 铁岭/TLT/tie-ling 铁岭西/PXT/tie-ling-xi
朝阳 朝阳/CYD/chao-yang
长春 长春/CCT/chang-chun 长春西/CRT/chang-chun-xi 龙嘉/LJL/long-jia
吉林 吉林/JLL/ji-lin
四平 四平/SPT/si-ping 四平东/PPT/si-ping-dong
延吉 延吉/YJL/yan-ji 延吉西/YXL/yan-ji-xi
珲春 珲春/HUL/hun-chun
敦化 敦化/DHL/dun-hua
白城 白城/BCT/bai-cheng
松原 松原/VYT/song-yuan
哈尔滨 哈尔滨/HBB/ha-er-bin 哈尔滨西/VAB/ha-er-bin-xi 哈尔滨东/VBB/ha-er-bin-dong 哈尔滨北/HTB/ha-er-bin-bei
齐齐哈尔 齐齐哈尔/QHX/qi-qi-ha-er 齐齐哈尔南/QNB/qi-qi-ha-er-nan
大庆 大庆/DZX/da-qing 大庆东/LFX/da-qing-dong 大庆西/RHX/da-qing-xi
牡丹江 牡丹江/MDB/mu-dan-jiang
佳木斯 佳木斯/JMB/jia-mu-si
漠河 漠河/MVX/mo-he
北安 北安/BAB/bei-an
绥化 绥化/SHB/sui-hua`;

/**
 * Each row is an array with the city first and its stations after it, still as unsplit
 * name/code/pinyin texts. The outer `trim` drops the line break after the opening backtick, which
 * would otherwise give a row with an empty city name. The lines are not trimmed one by one, so
 * they must start at the left margin and have exactly one space between cells: an indented line
 * would get an empty city name, and a space at the end of a line within the table would add an
 * empty station.
 */
const rows = table
  .trim()
  .split('\n')
  .map(line => line.split(' '));

/**
 * `flatMap` joins the stations of the rows into one list in table order, so those of a city stay
 * next to each other. The 苏州 row, for example, adds eight records, among them 昆山 and 常熟, all with
 * the `cityName` 苏州. The city name has to be carried along because a station name does not always
 * contain it: 集宁南 belongs to 乌兰察布 and 海拉尔 to 呼伦贝尔. A row with a city alone would add nothing here,
 * but would still appear in `trainCities`.
 */
export const trainStations: readonly TrainStationRecord[] = rows.flatMap(([cityName, ...stations]) =>
  stations.map(station => {
    // The order of the three parts is fixed: `北京南/VNP/bei-jing-nan` gives the name 北京南, the code
    // VNP and the syllables `bei-jing-nan`. The code serves as the `id` as well, so a new station
    // needs one that no other has. The pinyin could not take that role, since different places
    // share it: 福州 and 抚州 are both `fu-zhou`, 苏州 and 宿州 both `su-zhou`.
    const [name, code, syllables] = station.split('/');
    // The hyphens keep the syllables apart, which the bare letters would not: `xi-an` for 西安 would
    // look like the single syllable `xian`. Both pinyin fields of the record come from this one
    // text, so a mistake in the table can affect `namePinYin` and `namePinYinShort` together.
    // Write the reading used in the place name: 重庆 is `chong-qing` and 六安 is `lu-an`, although 重
    // and 六 are read differently in other words.
    const { pinyin, initials } = spelling(syllables);
    return {
      id: code,
      code,
      name,
      cityCode: cityNamed.get(cityName)!.code,
      cityName,
      namePinYin: pinyin,
      namePinYinShort: initials,
    };
  }),
);

/**
 * Only the first cell of a row is used, so the code of the city comes from `cityNamed` and not
 * from the stations in the row. One record results per row, which means that a city split over two
 * rows would appear twice. Keep all stations of a city on one line.
 */
export const trainCities: readonly TrainCityRecord[] = rows.map(([name], index) => {
  // The `!` only satisfies the type checker. For a city that `cityNamed` lacks, taking fields from
  // undefined throws while the module loads, so a new row needs its city in cities.ts, with
  // exactly the same name. As `trainStations` is built first and reads `.code` in the same way,
  // the error for a row with stations comes from there.
  const { code, pinyin } = cityNamed.get(name)!;
  // The position in the table sets the rank: 北京 at index 0 gets 100, 上海 gets 99, and 苏州 at index
  // 13 gets 87. Moving or inserting a row near the top therefore changes the `hotIndex` of cities
  // below it. `Math.max` stops the value at 0, which is reached at index 100; without it, the city
  // at index 120 would get -20. The rows from there on share 0, so only their order in the list
  // tells them apart.
  return { id: code, code, name, pinyinName: pinyin, hotIndex: Math.max(0, 100 - index) };
});
