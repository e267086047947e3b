// Written by scripts/pinyin.mjs.
const readings = (lines: string): ReadonlyMap<string, string> =>
  new Map(lines.match(/\S+/g)!.map(entry => [entry[0], entry.slice(1)]));

/** Characters that are read otherwise today than by the first syllable that lists them. */
export const ordinaryReadings = readings(`
呵he 腌yan 哦o 腊la 栖qi 洒sa 鳃sai 铣xian 郗chi 咭ji 忾kai 裼ti 蹊qi 疙ge 泄xie 欹qi 广guang 旰gan 尉wei 邪xie 吁xu 粥zhou 熨yun
喔wo 耙pa 被bei 否fou 陂bei 吡bi 濞bi 裨bi 拂fu 秘mi 擘bo 般ban 剥bao 薄bao 孛bei 艴fu 胖pang 拚pin 份fen 彭peng 堋peng 刨pao 炮pao
曝pu 瀑pu 埔pu 泺luo 芾fei 莩piao 夯hang 椹shen 杓shao 灬huo 和he 枋fang 颈jing 彡shan 锬tan 拆chai 嚓cha 喳zha 苴ju 楂zha 孱chan
吲yin 伧chen 屮che 栅shan 咋za 哜ji 豸zhi 帱chou 蜡la 轧ya 喋die 怍zuo 伺si 茈zi 吱zhi 仔zai 甾zai 单dan 崭zhan 掸dan 剡yan 粘nian
辗nian 绰chuo 剿jiao 爪zhua 着zhe 啁zhou 调tiao 繇yao 尺chi 且qie 菹zu 枸gou 抢qiang 铛dang 丁ding 鲭qing 坻di 柢di 嘘xu 酾shai
缉ji 伎ji 俟si 啐cui 綮qing 嘬zuo 沲duo 铊ta 隳hui 削xiao 噱jue 彐ji 种zhong 重zhong 龟gui 艽jiao 蝤you 圜huan 攒zan 幢zhuang
僮tong 戆gang 肫zhun 朐qu 屯tun 趋qu 囤tun 砉hua 淖nao 给gei 藉jie 诘jie 衰shuai 倭wo 沓ta 疸dan 漯luo 六liu 宕dang 覃qin 袷jia
铅qian 尢wang 侥jiao 么me 疟nve 折zhe 拽zhuai 鲑gui 町ting 忪song 蚣gong 渎du 钭tou 乐le 说shuo 溃kui 亡wang 盖gai 貉mo 吓xia
胳ge 夹jia 咖ka 伽jia 呷xia 戛jia 蛤ha 虾xia 厦sha 瘕jia 嗨hei 扛kang 强qiang 吭keng 红hong 悝kui 砬la 跞luo 茄qie 嘏gu 烙lao 捋lv
卡ka 呱gua 掴guo 蒉kui 哪na 匮kui 鳜jue 嚼jiao 嵌qian 脉mai 没mei 蟆ma 孙sun 荨qian 堑qian 羟qiang 蛸shao 糸mi 龈yin 挎kua 啉lin
俩lia 潦liao 缪miu 肋lei 了liao 尿niao 弄nong 乜nie 桡rao 塞sai 拶za 挲sa
`);

/** Those read in their own way as a surname. */
export const surnameReadings = readings(`
郄qie 郗xi 薄bo 朴piao 查zha 曾zeng 单shan 召shao 句gou 仇qiu 员yun 区ou 六lu 解xie 折she 都du 乐yue 盖ge 牟mou 缪miao
`);
